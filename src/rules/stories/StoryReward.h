#pragma once

#include "content/reading/EnumNames.h"

#include <string>
#include <vector>

namespace ThornwakeIsland
{

enum class StoryRewardType
{
    Resource,
    Essence,
    Potion,
    Pearl,
    Part,
    Gem,
    Flag,
    NormalSock,
    GoldenSock
};

}
template<>
inline constexpr std::string_view ThornwakeIsland::Data::EnumNames<ThornwakeIsland::StoryRewardType> =
    "Resource Essence Potion Pearl Part Gem Flag NormalSock GoldenSock";
namespace ThornwakeIsland
{

// A prize that a story, a hunt or an event may give.
struct StoryRewardItem
{
    StoryRewardType Type = StoryRewardType::Resource;
    int Chance = 0; // weight when one of a list is drawn
    int Amount = 0;
    Text Id{}; // of the resource, the part or the building; absent where the type says it all

    std::string ToString() const;

    template<class Io> void Fields(Io& field)
    {
        field("Type", Type, 9);
        field("Chance", Chance);
        field("Amount", Amount);
    }
};

// One whose amount is still to be drawn.
struct StoryRangedRewardItem
{
    StoryRewardType Type = StoryRewardType::Resource;
    int Chance = 0;
    int Min = 0;
    int Max = 0;

    // Draws from Min up to, but not including, Max; both are multiplied and cut to whole numbers first.
    StoryRewardItem Get(double factor) const;
};

// One row of a table of prizes.
struct StoryReward
{
    std::vector<StoryRewardItem> Rewards;

    template<class Io> void Fields(Io& field) { field("Rewards", Rewards); }
};

}
