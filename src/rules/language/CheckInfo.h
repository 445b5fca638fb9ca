#pragma once

#include <string>

namespace ThornwakeIsland::Logic
{

// What the conditions of a rule came to.
struct CheckInfo
{
    bool CanTrigger = false;
    float Progress = 0; // of rules that pass together, the one with less goes first
    float Random = 0;   // the one number that was drawn for them, 0 to 1

    std::string ToString() const; // for the log
};

}
