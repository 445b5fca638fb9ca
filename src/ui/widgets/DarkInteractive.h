#pragma once

#include "engine/core/Node.h"
#include "engine/input/Handlers.h"

#include <functional>

namespace ThornwakeIsland
{

// The dark ground behind something that is open: a touch on it closes that.
class DarkInteractive : public Engine::Component, public Engine::PressHandler
{
public:
    std::function<void(Engine::PointerEvent&)> onDown;

    void OnPointerDown(Engine::PointerEvent& pointer) override
    {
        if (auto call = onDown) call(pointer); // a copy, because the call may replace onDown
    }
};

}
