#include "rules/pirates/PirateReward.h"

#include "engine/core/Random.h"
#include "rules/pirates/Pirates.h"
#include "rules/stories/Prizes.h"

#include <algorithm>

namespace ThornwakeIsland::PirateReward
{

using Engine::Random;
using enum StoryRewardType;

static std::vector<std::string> MissingFlags(const PirateRewards& tables, const PirateData& data)
{
    std::vector<std::string> missing;
    for (size_t i = 0; i < std::min(tables.Flags.size(), data.flags.size()); ++i)
        if (data.flags[i] == 0) missing.push_back(tables.Flags[i]);
    return missing;
}

StoryRewardItem Draw(const PirateRewards& tables, int place, const PirateData& data)
{
    std::vector<StoryRewardItem> rewards;
    if (place >= 0 && size_t(place) < tables.SmallRewards.size()) rewards = tables.SmallRewards[size_t(place)].Rewards;
    const std::vector<const char*> parts = Prizes::PartsInUse(Pirates::Buildings, Pirates::Parts);
    const std::vector<std::string> flags = MissingFlags(tables, data);
    std::erase_if(rewards, [&](const StoryRewardItem& reward)
                  { return (reward.Type == Part && parts.empty()) || (reward.Type == Flag && flags.empty()); });
    StoryRewardItem reward = Prizes::Draw(rewards);
    Prizes::Specify(reward);
    if (reward.Type == Part) reward.Id = Random::Shared().OneOf(parts);
    if (reward.Type == Flag) reward.Id = Random::Shared().OneOf(flags);
    return reward;
}

StoryRewardItem DrawFlag(const PirateRewards& tables)
{
    return {.Type = Flag, .Chance = 1, .Amount = 1, .Id = tables.Flags.empty() ? Text() : Text(Random::Shared().OneOf(tables.Flags))};
}

void Give(const StoryRewardItem& reward, const PirateRewards& tables, PirateData& data)
{
    if (reward.Type != Flag) return Prizes::Give(reward, "Pirate");
    size_t place = size_t(std::ranges::find(tables.Flags, reward.Id.View()) - tables.Flags.begin());
    if (place < data.flags.size()) ++data.flags[place];
}

}
