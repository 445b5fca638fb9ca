#pragma once

#include "engine/core/Node.h"

#include <functional>

namespace ThornwakeIsland
{

// Does something again and again, so that there is time to look at it.
class Again : public Engine::Component
{
public:
    Again(float seconds, std::function<void()> act) : seconds(seconds), act(std::move(act)) {}

    void OnEnable() override { Run(Repeat()); }

private:
    Engine::Routine Repeat()
    {
        for (;; co_await Engine::Wait(seconds)) act();
    }

    float seconds;
    std::function<void()> act;
};

}
