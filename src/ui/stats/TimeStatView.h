#pragma once

#include "engine/core/Event.h"
#include "engine/core/values/DateTime.h"
#include "ui/stats/StatView.h"

namespace ThornwakeIsland
{

// How long some work still takes, as a text and a bar.
class TimeStatView : public StatView
{
public:
    static constexpr const char* Template = "TimeStatView";

    Engine::Event<> RushEnd; // once, after each Rush

    // Work that hasn't begun has nothing left, and shows all of its time.
    void SetTime(Engine::TimeSpan countdown, Engine::TimeSpan duration, bool boosted);
    void SetTime(Engine::DateTime start, Engine::DateTime end, Engine::DateTime now, bool boosted);

    void Rush(); // runs down to nothing within a second; SetTime is ignored meanwhile
    bool Rushing() const { return rushing; }

    void ResetTickTime(); // it shows other work from now on

private:
    bool rushing = false;
};

}
