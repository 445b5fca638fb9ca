#include "rules/stories/StoryReward.h"

#include "engine/core/Random.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

std::string StoryRewardItem::ToString() const
{
    return fmt::format("[HuntRewardItem] Type: {}, Chance: {}, Amount: {}, Id:{}", Data::NameOf(Type), Chance, Amount, Id.View());
}

StoryRewardItem StoryRangedRewardItem::Get(double factor) const
{
    return {.Type = Type, .Chance = Chance, .Amount = Engine::Random::Shared().Range(int(Min * factor), int(Max * factor))};
}

}
