#include "rules/managers/LaborGain.h"

#include "content/records/items/Item.h"

#include <algorithm>

namespace ThornwakeIsland::Logic
{

void LaborGain::Add(const Production& made)
{
    for (const auto& [item, amount] : made)
        if (amount > 0) production.Set(item, production.Get(item) + amount);
}

static ptrdiff_t PlaceInList(const Data::ItemModifier& gain)
{
    static constexpr std::string_view List[] = {"resource_food",  "resource_wood", "resource_stone", "resource_rope",
                                                "resource_metal", "resource_coal", "resource_gem"};
    auto found = std::ranges::find(List, gain.Item->Id.View());
    return found == std::end(List) ? -1 : found - List;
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
    std::ranges::stable_sort(gains, {}, PlaceInList);
    return gains;
}

}
