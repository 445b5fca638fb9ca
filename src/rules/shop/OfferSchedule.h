#pragma once

#include "rules/shop/ValuePackSettings.h"

#include <vector>

namespace ThornwakeIsland
{

// One pack after the other is cheaper for a while, with a pause between them. When all have had their turn it begins again, and
// at once when one was bought. Those that were bought don't come back.
struct OfferSchedule
{
    std::vector<ValuePackSettings*> Packs; // in the order of their turns

    // Works out whose turn it is in this game. With force the turns begin again now.
    void TryToResetTimers(bool force);

    // The pack that is cheaper now, or null. Of several, the last.
    ValuePackSettings* Current() const;

private:
    Engine::DateTime FindStart() const;
    Engine::TimeSpan Calculate(bool restart); // answers how long all turns take together
};

}
