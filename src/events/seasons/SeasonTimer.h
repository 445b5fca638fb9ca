#pragma once

#include "engine/core/Node.h"

#include <functional>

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

// On the map, beside the places of a season: when it begins, how long it still is, or where to go first.
class SeasonTimer : public Engine::Component
{
public:
    // Set by the scene.
    const Logic::LiveEventTrigger* liveEvent = nullptr;
    Engine::Node* track = nullptr; // all of it
    Engine::Label *textDescription = nullptr, *textTime = nullptr, *textCondition = nullptr;
    Engine::Node *barHolder = nullptr, *bar = nullptr; // its right anchor tells what is left
    Engine::Node* info = nullptr;                      // a sign that there is more to know while the season is on; may be missing
    std::function<void()> onInfo;                      // tells it

    void ShowInfo();

    void OnCreate() override;

private:
    Engine::Routine Count();
    bool Refresh(); // false when there is nothing to count
    void SetData(const Logic::LiveEventTrigger& event);

    Engine::RoutineHandle counting;
};

}
