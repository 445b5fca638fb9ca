#include "rules/pirates/PirateReward.h"

#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/pirates/Pirates.h"
#include "rules/shop/ShopManager.h"

#include <algorithm>

namespace ThornwakeIsland::PirateReward
{

using Data::Collection;
using Engine::Random;
using enum StoryRewardType;

static constexpr StoryRewardItem Consolation{.Type = Resource, .Chance = 100, .Amount = 10};

template<class T> static const T& OneOf(const std::vector<T>& list)
{
    return list[size_t(Random::Shared().Range(0, int(list.size())))];
}

// Those of buildings that aren't finished.
static std::vector<const char*> PartsInUse()
{
    std::vector<const char*> parts;
    for (size_t i = 0; i < Pirates::Buildings.size(); ++i)
    {
        auto* building = Collection::GetObject<Data::Build>(Pirates::Buildings[i]);
        if (building && !Logic::BaseExtension::IsFull(building->Amount)) parts.push_back(Pirates::Parts[i]);
    }
    return parts;
}

static std::vector<std::string> MissingFlags(const PirateRewards& tables, const PirateData& data)
{
    std::vector<std::string> missing;
    for (size_t i = 0; i < std::min(tables.Flags.size(), data.flags.size()); ++i)
        if (data.flags[i] == 0) missing.push_back(tables.Flags[i]);
    return missing;
}

static StoryRewardItem Draw(const std::vector<StoryRewardItem>& rewards)
{
    int total = 0;
    for (const StoryRewardItem& reward : rewards) total += std::max(reward.Chance, 0);
    if (total <= 0) return Consolation;
    int drawn = Random::Shared().Range(0, total);
    for (const StoryRewardItem& reward : rewards)
        if ((drawn -= std::max(reward.Chance, 0)) < 0) return reward;
    return Consolation;
}

// Which one it is, and how much of a resource.
static void Complete(StoryRewardItem& reward, const PirateRewards& tables, const PirateData& data)
{
    switch (reward.Type)
    {
    case Resource:
    {
        Data::Resource* resource = Logic::BuffHelper::GetRandomResource();
        reward.Id = resource->Id;
        reward.Amount = int(resource->Amount->Max * float(reward.Amount) / 100 * ShopManager::GetResourceWeight(resource));
        break;
    }
    case Essence: reward.Id = ResourceId::ESSENCE; break;
    case Gem: reward.Id = ResourceId::GEM; break;
    case Potion: reward.Id = "consumables_potion_red"; break;
    case Pearl: reward.Id = "consumables_buffbeadorange"; break;
    case Part: reward.Id = OneOf(PartsInUse()); break;
    case Flag: reward.Id = OneOf(MissingFlags(tables, data)); break;
    default: break;
    }
}

StoryRewardItem Draw(const PirateRewards& tables, int place, const PirateData& data)
{
    std::vector<StoryRewardItem> rewards;
    if (place >= 0 && size_t(place) < tables.SmallRewards.size()) rewards = tables.SmallRewards[size_t(place)].Rewards;
    std::erase_if(rewards,
                  [&](const StoryRewardItem& reward)
                  {
                      return (reward.Type == Essence && !Collection::World()->UseEssence) ||
                             (reward.Type == Part && PartsInUse().empty()) || (reward.Type == Flag && MissingFlags(tables, data).empty());
                  });
    StoryRewardItem reward = Draw(rewards);
    Complete(reward, tables, data);
    return reward;
}

StoryRewardItem DrawFlag(const PirateRewards& tables)
{
    return {.Type = Flag, .Chance = 1, .Amount = 1, .Id = tables.Flags.empty() ? Text() : Text(OneOf(tables.Flags))};
}

void Give(const StoryRewardItem& reward, const PirateRewards& tables, PirateData& data)
{
    switch (reward.Type)
    {
    case Potion: return Logic::BuffHelper::GeneratePotions(reward.Amount);
    case Pearl: return Logic::BuffHelper::GeneratePearls(reward.Amount);
    case Flag:
    {
        size_t place = size_t(std::ranges::find(tables.Flags, reward.Id.View()) - tables.Flags.begin());
        if (place < data.flags.size()) ++data.flags[place];
        return;
    }
    default:
        if (auto* item = Collection::GetObject<Data::Item>(reward.Id.View()))
            Logic::ItemExtension::Change(item, {.Current = float(reward.Amount)}, Logic::ResourceChangeType::Gain, "Pirate",
                                         reward.Id.View());
    }
}

}
