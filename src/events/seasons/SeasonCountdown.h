#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{
namespace Logic
{
class LiveEventTrigger;
}

// How long a season still is, as windows tell it: "Leaving in 2d 5h", and a bar. Hidden while it isn't on.
class SeasonCountdown : public Engine::Component
{
public:
    // Set by the scene.
    const Logic::LiveEventTrigger* liveEvent = nullptr;
    Engine::Node *holder = nullptr, *bar = nullptr; // the bar's right anchor tells what is left
    Engine::Label* time = nullptr;

    void OnEnable() override;

private:
    Engine::Routine Count();
    void Refresh();
};

}
