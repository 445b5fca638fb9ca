#pragma once

#include "content/records/Modifier.h"

#include <vector>

namespace ThornwakeIsland::Logic
{

// What labour made while nobody played. The player reads of it, may have it boosted for watching an ad, and gets it then.
class LaborGain
{
public:
    static constexpr float BOOST = 0.5f; // half as much again, for a postcard that was watched

    using Production = Table<Data::Item*, float>;

    void Add(const Production& made);
    TimeSpan Duration() const { return End - Start; }

    // Whether the store has room for any of it, so that the player is told, and for more than that, so that more is offered.
    bool IsWorthTelling() const;
    bool IsWorthBoosting() const;
    static bool FindsRoom(const Data::ItemModifier& made);

    // What the player gets: parts and the like first, then resources in the order in which the store lists them. Whatever is less than
    // one whole piece is dropped.
    std::vector<Data::ItemModifier> CalculateGains() const;

    DateTime Start;
    DateTime End;
    bool IsBoosted = false;
    bool IsCollected = false; // the player has received it

private:
    Production production;
};

}
