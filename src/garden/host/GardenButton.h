#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Button;
}

namespace ThornwakeIsland
{

// The gate in the wall: it leads to the garden once the player has found that. A bubble says so now
// and then. It belongs to the camp's canvas, and moves in from the edge where that is narrow.
class GardenButton : public Engine::Component
{
public:
    static inline Engine::Ref<GardenButton> instance;

    Engine::Node* place = nullptr; // of the two in the camp
    Engine::Button* button = nullptr;
    Engine::Node* bubble = nullptr; // on the button

    void OnClick();
    void OnCreate() override;
    void OnStart() override;
    void OnResize() override;

private:
    static bool CheckValidity();
    Engine::Routine Appear();
};

}
