#include "rules/shop/DailyRewardContent.h"

#include "content/reading/Json.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/shop/ShopManager.h"

#include <algorithm>
#include <array>

namespace ThornwakeIsland
{

using Data::Collection;

static Data::ItemModifier Gift(Data::Item* item, float amount)
{
    Data::ItemModifier gift;
    gift.Item = item;
    gift.Current = amount;
    return gift;
}

Data::ItemModifier DailyRewardSet::Random() const
{
    int drawn = Engine::Random::Shared().Range(0, Resource.Chance + Gem.Chance + Essence.Chance);
    bool isGem = drawn > Resource.Chance && drawn <= Resource.Chance + Gem.Chance;
    bool isEssence = drawn > Resource.Chance + Gem.Chance && Collection::World()->UseEssence;
    if (isEssence) return Gift(Collection::GetObject<Data::Item>(ResourceId::ESSENCE), float(Essence.Amount));
    auto units = [this](const Data::Resource* resource) { return ShopManager::PartOfStore(resource, Resource.Amount); };
    bool isResource = !isGem && Resource.Amount > 0;
    if (Data::Resource* resource = isResource ? Logic::BuffHelper::GetResourceWithRoom(units) : nullptr)
        return Gift(resource, units(resource));
    return Gift(Collection::GetObject<Data::Item>(ResourceId::GEM), float(std::max(Gem.Amount, 1))); // no parcel is empty
}

static bool IsUsable(const DailyRewardSet& set)
{
    constexpr int Certain = 1'000'000; // the chances have a sum
    const std::array items{set.Resource, set.Gem, set.Essence};
    auto isSound = [](const DailyRewardItem& item)
    { return item.Chance >= 0 && item.Chance <= Certain && item.Amount >= (item.Chance > 0 ? 1 : 0); };
    return std::ranges::all_of(items, isSound) && std::ranges::any_of(items, [](const DailyRewardItem& item) { return item.Amount > 0; });
}

std::optional<DailyRewardContent> DailyRewardContent::Read(std::string_view json)
{
    DailyRewardContent content;
    if (!Data::Json::Read(json).Into(content) || content.Order.empty() || !std::ranges::all_of(content.Rewards, IsUsable)) return {};
    for (int day = 0; day < content.Count(); ++day)
        if (size_t(content.GetReward(day)) >= content.Rewards.size()) return {};
    return content;
}

const DailyRewardContent& DailyRewardContent::BuiltIn()
{
    static const DailyRewardContent content{.Rewards = {
                                                {{20, 10}, {20, 5}, {60, 10}},
                                                {{20, 15}, {20, 10}, {60, 40}},
                                                {{20, 30}, {20, 20}, {60, 100}},
                                            }};
    return content;
}

DailyRewardType DailyRewardContent::GetReward(int position) const
{
    char digit = Order[size_t(std::clamp(position, 0, Count() - 1))];
    return digit >= '0' && digit <= '9' ? DailyRewardType(digit - '0') : DailyRewardType::Common;
}

}
