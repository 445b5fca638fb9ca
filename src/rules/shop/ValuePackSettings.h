#pragma once

#include "engine/core/values/DateTime.h"

#include <string>

namespace ThornwakeIsland
{

// What the game remembers of one offer: whether it was bought, and when it is cheaper. Only the first three are kept.
struct ValuePackSettings
{
    bool isBought = false;
    bool isOld = false;     // it has had its turn before
    Engine::DateTime start; // of the time when it is cheaper
    Engine::DateTime end;
    Engine::TimeSpan duration;
    bool isDiscounted = false; // it is cheaper now
    bool hasDiscount = true;   // it takes turns with the others; if not, it is cheaper all the time
    std::string name;          // begins the keys under which they are kept

    void ReadSettings();
    void WriteSettings() const;

    void UpdateDiscount();
    std::string ToString() const;
};

}
