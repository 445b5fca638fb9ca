#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Button;
}

namespace ThornwakeIsland
{

// The gate in the wall: it leads to the garden once the player has found that. Now and then it says so.
class GardenButton : public Engine::Component
{
public:
    static inline Engine::Ref<GardenButton> instance;

    Engine::Button* button = nullptr;
    Engine::Node* bubble = nullptr;

    void OnClick();
    void OnCreate() override;
    void OnStart() override;

private:
    static bool CheckValidity();
    Engine::Routine Appear();
};

}
