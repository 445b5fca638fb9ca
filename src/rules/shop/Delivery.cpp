#include "rules/shop/Delivery.h"

#include "content/records/items/Item.h"
#include "engine/core/Whole.h"
#include "rules/shop/ShopManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace ThornwakeIsland
{

Delivery::Delivery(const Data::Resource* resource, int amount) : Amount(std::min(amount, Room(resource)))
{
    int rest = amount - Amount;
    if (resource && rest > 0) Gems = Engine::ToWhole(std::abs(ShopManager::CalculateCost(float(rest), resource)));
}

int Delivery::Room(const Data::Item* item)
{
    const Data::Amount* stock = item ? item->Amount : nullptr;
    if (!stock) return 0;
    return stock->Unlimited ? std::numeric_limits<int>::max() : std::max(Engine::ToWhole(std::floor(stock->Max - stock->Current())), 0);
}

}
