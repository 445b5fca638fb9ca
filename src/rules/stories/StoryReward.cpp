/*
 * Draws a prize's amount from its range and writes a prize as text.
 */
#include "rules/stories/StoryReward.h"

#include "engine/core/Random.h"
#include "engine/core/Whole.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

std::string StoryRewardItem::ToString() const
{
    return fmt::format("[HuntRewardItem] Type: {}, Chance: {}, Amount: {}, Id:{}", Data::NameOf(Type), Chance, Amount, Id.View());
}

StoryRewardItem StoryRangedRewardItem::Get(double factor) const
{
    // With 5 to 10 and a factor of 1.5 the bounds are 7 and 15, so 7 to 14 can come.
    int from = Engine::ToWhole(Min * factor), below = Engine::ToWhole(Max * factor);
    return {.Type = Type, .Chance = Chance, .Amount = Engine::Random::Shared().Range(from, below)};
}

}
