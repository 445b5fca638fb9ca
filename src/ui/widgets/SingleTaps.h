#pragma once

#include "engine/core/Time.h"

#include <algorithm>

namespace ThornwakeIsland
{

// Which taps count where nobody means a second one at once, as where gems are paid: of a row of quick taps only the first.
class SingleTaps
{
public:
    explicit SingleTaps(double quietSeconds = 1) : quiet(quietSeconds) {}

    // Whether a tap counts that comes now.
    bool Take()
    {
        const bool hasRested = Engine::Time::Now() >= quietUntil;
        Begin();
        return hasRested;
    }

    // The same where somebody may well tap again, also because a tap came too early: then one counts after each quiet time.
    bool TakeInTurn() { return Engine::Time::Now() >= quietUntil && Take(); }

    // Somebody has tapped, or something new to tap has come.
    void Begin() { Wait(quiet); }

protected:
    void Wait(double seconds) { quietUntil = std::max(quietUntil, Engine::Time::Now() + seconds); }

private:
    double quiet, quietUntil = 0;
};

}
