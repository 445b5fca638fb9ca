#pragma once

#include "content/records/Modifier.h"

#include <vector>

namespace ThornwakeIsland::Logic
{

// What labour made while nobody played. The player reads of it, may have it boosted for watching an ad, and gets it then.
class LaborGain
{
public:
    static constexpr float BOOST = 0.5f; // on top

    using Production = Table<Data::Item*, float>;

    void Add(const Production& made);
    TimeSpan Duration() const { return End - Start; }

    // Whether there is room for anything that was made, and for more than that.
    bool IsWorthTelling() const;
    bool IsWorthBoosting() const;
    static bool FindsRoom(const Data::ItemModifier& made);

    // What the player gets, in the order in which resources are always listed; the others before them. Less than 1 of
    // something is dropped.
    std::vector<Data::ItemModifier> CalculateGains() const;

    DateTime Start;
    DateTime End;
    bool IsBoosted = false;
    bool IsCollected = false; // the player has it

private:
    Production production;
};

}
