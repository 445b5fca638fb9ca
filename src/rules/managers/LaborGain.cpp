#include "rules/managers/LaborGain.h"

#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "rules/helpers/ItemExtension.h"

#include <algorithm>

namespace ThornwakeIsland::Logic
{

void LaborGain::Add(const Production& made)
{
    for (const auto& [item, amount] : made)
        if (amount > 0) production.Set(item, production.Get(item) + amount);
}

bool LaborGain::IsWorthTelling() const
{
    return std::ranges::any_of(CalculateGains(), [](const Data::ItemModifier& made) { return FindsRoom(made); });
}

bool LaborGain::IsWorthBoosting() const
{
    return std::ranges::any_of(CalculateGains(),
                               [](const Data::ItemModifier& made) { return ItemExtension::Room(made.Item) >= made.Current + 1; });
}

bool LaborGain::FindsRoom(const Data::ItemModifier& made)
{
    return ItemExtension::Room(made.Item) >= 1;
}

std::vector<Data::ItemModifier> LaborGain::CalculateGains() const
{
    std::vector<Data::ItemModifier> gains;
    for (const auto& [item, amount] : production)
    {
        Data::ItemModifier gain;
        gain.Item = item;
        gain.Current = IsBoosted ? amount * (1 + BOOST) : amount;
        if (gain.Current >= 1) gains.push_back(gain);
    }
    std::ranges::stable_sort(gains, {}, [](const Data::ItemModifier& gain) { return ResourceId::PlaceOf(gain.Item->Id.View()); });
    return gains;
}

}
