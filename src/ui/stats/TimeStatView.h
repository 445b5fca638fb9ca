#pragma once

#include "engine/core/Event.h"
#include "engine/core/values/DateTime.h"
#include "ui/stats/StatView.h"

#include <limits>
#include <vector>

namespace ThornwakeIsland
{
namespace Data
{
class Location;
}

// How long some work still takes, as a text, a bar, and a clock that ticks.
class TimeStatView : public StatView
{
public:
    static constexpr const char* Template = "TimeStatView";

    // Set by the template.
    std::vector<Engine::Sprite*> clockImages; // one tick of the clock
    Engine::Image* boostedImage = nullptr;    // moves while the work is boosted; may be missing

    Engine::Event<> RushEnd; // once, after each Rush

    // Work that hasn't begun has a countdown of 0, and shows its whole duration. Where people wait
    // for it to begin, the view says that instead.
    void SetTime(Engine::TimeSpan countdown, Engine::TimeSpan duration, bool boosted);
    void SetTime(const Data::Location* place); // of the work there
    void SetTime(Engine::DateTime start, Engine::DateTime end, Engine::DateTime now, bool boosted)
    {
        SetTime(end - now, end - start, boosted);
    }

    void Rush();    // runs down to nothing within a second; SetTime is ignored meanwhile
    void EndRush(); // at once; nothing happens when none runs
    bool Rushing() const { return rushing; }

    void ResetTickTime(); // it shows other work from now on

    void Refresh() override { Show(remaining); }
    void Clear() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    void Show(Engine::TimeSpan left);
    void RunDown();
    void Tick();

    Engine::TimeSpan remaining, duration;
    bool isWaiting = false; // people are at the place, but their work hasn't begun
    bool rushing = false;
    float rushTimer = 0; // seconds
    int ticks = 0;       // of the clock, still to be played
    float tick = 0;      // the one that plays: from 1 down to 0
    double lastTickTime = std::numeric_limits<double>::max();
};

}
