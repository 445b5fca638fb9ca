/*
 * Gives a new book its own map and camp, and keeps shop items under their ids.
 */
#include "content/records/game/CookBook.h"

#include "content/records/places/Camp.h"
#include "content/records/places/Map.h"
#include "content/records/recipes/ShopItem.h"

#include <stdexcept>

namespace ThornwakeIsland::Data
{

CookBook::CookBook() : Map(New<Data::Map>()), Camp(New<Data::Camp>()) {}

void CookBook::AddShopItem(ShopItem* item)
{
    // The id is the key, so it must be set before the item is added.
    if (!ShopItems.Add(item->Id, item)) throw std::invalid_argument("the shop has an item \"" + item->Id.Value() + "\" already");
}

std::vector<ShopItem*> CookBook::GetShopItems() const
{
    return ShopItems.Values();
}
}
