#pragma once

#include "engine/core/Node.h"
#include "engine/input/Handlers.h"

namespace ThornwakeIsland
{

// Water. Who taps on it learns that it is inhabited.
class FishTap : public Engine::Component, public Engine::PressHandler, public Engine::ClickHandler
{
public:
    void OnPointerClick(Engine::PointerEvent& pointer) override;

private:
    Engine::Routine SpawnFish(Engine::Vec2 place);
};

}
