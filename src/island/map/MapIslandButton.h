#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/core/Time.h"
#include "engine/input/Handlers.h"

namespace ThornwakeIsland
{

// Answers quick taps only. Whoever holds an island longer wants to move the map.
class MapIslandButton : public Engine::Component, public Engine::PressHandler
{
public:
    Engine::Event<> OnClick;

    void OnPointerDown(Engine::PointerEvent&) override { downTime = Engine::Time::Now(); }
    void OnPointerUp(Engine::PointerEvent&) override
    {
        constexpr double LongestTap = 0.2;
        if (Engine::Time::Now() - downTime < LongestTap) OnClick.Raise();
    }

private:
    double downTime = 0;
};

}
