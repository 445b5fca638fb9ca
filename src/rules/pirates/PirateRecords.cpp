#include "rules/pirates/PirateRecords.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

std::vector<std::string> PirateRewards::BuiltInFlags()
{
    std::vector<std::string> flags;
    for (int number = 1; number <= 28; ++number) flags.push_back(fmt::format("flag{:02}_{}", number, number <= 3 ? 'r' : 'b'));
    return flags;
}

std::vector<StoryReward> PirateRewards::BuiltInRewards()
{
    using enum StoryRewardType;
    return {
        {{{Resource, 10, 10},
          {Resource, 15, 20},
          {Resource, 4, 40},
          {Essence, 10, 10},
          {Essence, 5, 40},
          {Essence, 5, 200},
          {Potion, 20, 5},
          {Potion, 8, 10},
          {Pearl, 6, 1},
          {Pearl, 3, 3},
          {Part, 8, 1},
          {Part, 3, 2},
          {Gem, 2, 4},
          {Gem, 1, 6}}},
        {{{Resource, 6, 10},
          {Resource, 8, 25},
          {Resource, 5, 50},
          {Essence, 8, 15},
          {Essence, 4, 50},
          {Essence, 3, 250},
          {Potion, 21, 5},
          {Potion, 10, 10},
          {Pearl, 10, 1},
          {Pearl, 4, 3},
          {Part, 14, 2},
          {Part, 3, 3},
          {Gem, 3, 6},
          {Gem, 1, 10}}},
        {{{Resource, 6, 15},
          {Resource, 7, 35},
          {Resource, 6, 60},
          {Essence, 5, 20},
          {Essence, 5, 50},
          {Essence, 4, 250},
          {Potion, 13, 5},
          {Potion, 8, 10},
          {Pearl, 19, 1},
          {Pearl, 4, 3},
          {Part, 23, 3},
          {Part, 5, 6},
          {Gem, 4, 7},
          {Gem, 1, 25}}},
        {{{Part, 10, 1}}},
    };
}

}
