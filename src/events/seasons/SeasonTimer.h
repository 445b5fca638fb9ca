#pragma once

#include "events/TimeSign.h"

#include <functional>

namespace ThornwakeIsland
{
namespace Logic
{
class LiveEventTrigger;
}

// On the map, beside the places of a season: when it begins, how long it still is, or where to go first.
class SeasonTimer : public TimeSign
{
public:
    // Set by the scene.
    const Logic::LiveEventTrigger* liveEvent = nullptr;
    Engine::Node* info = nullptr; // a mark that there is more to know while the season is on; may be missing
    std::function<void()> onInfo; // opens a window that tells it

    void ShowInfo();

    void OnCreate() override;

private:
    Engine::Routine Count();
    bool Refresh(); // false when there is nothing to count
    void SetData(const Logic::LiveEventTrigger& event);

    Engine::RoutineHandle counting;
};

}
