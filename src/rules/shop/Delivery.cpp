#include "rules/shop/Delivery.h"

#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/core/Whole.h"
#include "rules/shop/ShopManager.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland
{

Delivery::Delivery(Data::Resource* resource, int amount)
    : Resource(resource), Amount(std::min(amount, Engine::ToWhole(std::floor(Logic::ItemExtension::Room(resource))))), Rest(amount - Amount)
{
    if (!resource || Rest <= 0) return;
    MissingItem price = ShopManager::CalculateCost(MissingItem{.Item = resource, .Required = Rest});
    if (price.Item != resource) Gems = price.Required;
}

void Delivery::Give(Logic::ResourceChangeType type, std::string_view giver) const
{
    auto give = [&](Data::Item* item, int amount)
    {
        if (item && amount > 0) Logic::ItemExtension::Change(item, {.Current = float(amount)}, type, giver, item->Id.View());
    };
    give(Resource, Amount);
    give(Data::Collection::GetObject<Data::Item>(ResourceId::GEM), Gems);
}

}
