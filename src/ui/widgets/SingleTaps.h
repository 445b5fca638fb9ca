#pragma once

#include "engine/core/Time.h"

#include <algorithm>

namespace ThornwakeIsland
{

// Which taps count where nobody means a second one at once, as where gems are paid: not the second half of a double tap.
class SingleTaps
{
public:
    explicit SingleTaps(double quietSeconds = 1) : quiet(quietSeconds) {}

    // Whether a tap counts that comes now.
    bool Take()
    {
        if (Engine::Time::Now() < quietUntil) return false;
        Begin();
        return true;
    }

    // Somebody has tapped, or something new to tap has come.
    void Begin() { Wait(quiet); }

protected:
    void Wait(double seconds) { quietUntil = std::max(quietUntil, Engine::Time::Now() + seconds); }

private:
    double quiet, quietUntil = 0;
};

}
