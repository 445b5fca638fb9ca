#pragma once

#include "content/records/recipes/Recipe.h"

namespace ThornwakeIsland::Data
{

enum class ShopItemType : int32_t
{
    Gem,
    Resource,
    Other,
    Part,
    Person,
    Essence,
    Sock
};

// Something the shop sells. Price and goods stand in its content.
class ShopItem : public Recipe
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("ShopItem");

    ShopItemType Type = ShopItemType::Gem;
    Text Dependency; // the shop item whose person must have come before this one is shown
};

}
