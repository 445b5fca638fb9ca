#pragma once

#include "engine/core/Time.h"
#include "engine/input/Touches.h"

namespace ThornwakeIsland
{

// For what costs something and may come below a finger that is still tapping: whoever goes on tapping there hasn't read it yet. It
// counts when they have rested for a second. Whoever comes from elsewhere to tap it has seen it.
class FirstSight
{
public:
    void Begin() { since = Engine::Time::Now(); } // it has come, or something else stands there now

    // A window has gone that had come by itself: whoever goes on tapping there has seen nothing of what lies below.
    static void Uncover() { Engine::LastTaps().Began = 0; }

    // Where nothing is paid, a shorter rest will do.
    bool IsSeen(double rest = Engine::TapRow::Rest) const
    {
        const Engine::TapRow& row = Engine::LastTaps();
        if (row.Began > since) rest = row.Stopped < row.Began ? 0 : 0.4; // what they have only just stopped must still be read
        return row.Pause >= rest || Engine::Time::Now() > row.Latest + row.Rest;
    }

private:
    double since = 0;
};

}
