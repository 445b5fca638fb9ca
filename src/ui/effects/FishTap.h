#pragma once

#include "engine/core/Node.h"
#include "engine/input/Handlers.h"

namespace ThornwakeIsland
{

// Water. A tap on it shows a fish for a moment.
class FishTap : public Engine::Component, public Engine::PressHandler, public Engine::ClickHandler
{
public:
    void OnPointerClick(Engine::PointerEvent& pointer) override;

private:
    Engine::Routine SpawnFish(Engine::Vec2 place);
};

}
