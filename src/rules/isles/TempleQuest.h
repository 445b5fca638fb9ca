#pragma once

#include "engine/core/values/DateTime.h"

#include <array>
#include <span>
#include <string>
#include <string_view>

namespace ThornwakeIsland::Logic
{

// Where the player stands with the temple. It is kept in the game.
struct TempleData
{
    int currentStage = -1;       // so many of its heaps have gone, less one
    int productionsUnlocked = 0; // a bit for each pool
    int timeStamp = 0;           // the day on which heaps were last paid for, as the server counts days
    bool isInitialized = false;  // the isle is seen
    bool isCompleted = false;    // its story is told; from then on heaps are paid for, and grow back every day

    template<class Io> void Fields(Io& field)
    {
        field("currentStage", currentStage);
        field("productionsUnlocked", productionsUnlocked);
        field("timeStamp", timeStamp);
        field("isInitialized", isInitialized);
        field("isCompleted", isCompleted);
    }

    static constexpr int LastStage = 4, AllPools = 7;

    // What the next heap costs in corals, and what it brings in gems. None when all of today's are gone.
    struct Payment
    {
        int Corals, Gems;
    };
    const Payment* Next() const;

    void UnlockProductions(std::string_view numbers); // "0_2"

    std::string ToString() const; // for the log
};

// A pool in which sharp corals grow.
struct TempleRewardSettings
{
    const char* id = ""; // under which the game keeps when it was last emptied
    int SecondsPerCoral = 1;
    int MaxAmount = 0;

    double AmountAfter(Engine::TimeSpan time) const; // from 0 to MaxAmount
};
inline constexpr std::array<TempleRewardSettings, 3> TemplePools{
    {{"temple_reward_0", 30, 30}, {"temple_reward_1", 60, 180}, {"temple_reward_2", 120, 240}}};

// Where the temple's places are, from the pier to the counter.
inline constexpr const char* TemplePlaces[] = {"explore_pier", "explore_court", "explore_chamber",
                                               "explore_gate", "explore_tree",  "explore_tower"};

// When people have lost things again: at five past midnight.
Engine::DateTime NextTempleDay(Engine::DateTime now);

}
