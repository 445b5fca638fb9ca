#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

// A postcard on a parachute that is caught in a palm of the camp. Players who look at the whole
// card get what is enclosed. Then the button is away for a while.
class RewardButton : public Engine::Component
{
public:
    // Set by the scene.
    Engine::Node *button = nullptr, *bubble = nullptr;
    Engine::Image* icon = nullptr;                            // on the bubble
    Engine::Sprite *iconGems = nullptr, *iconSocks = nullptr; // a parcel, and the one of Christmas: it may hold anything

    void OnClick();
    void SetSocks(bool areInside); // at Christmas

    void OnEnable() override;

private:
    Engine::Routine Check();
    void UpdateAvailability();
    void SetShown(bool isShown);

    Engine::RoutineHandle checking;
};

}
