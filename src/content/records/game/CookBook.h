#pragma once

#include "content/records/RecordClasses.h"

#include <string_view>
#include <vector>

namespace ThornwakeIsland::Data
{

class Base;
class Camp;
class Map;
class Recipe;
class ShopItem;
class Want;

enum class RushType : int32_t
{
    Default,
    Half,
    All
};

// Carried with the content; no rule asks for it.
class VersionOverride : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("VersionOverride");

    bool UseHalfRushCost = false;
    int HalfRushCost = 0;
    bool UseSteamEngine = false;
    Data::RushType RushType = Data::RushType::Default;
};

// The content, as the build has compiled it. While the game runs nothing of it changes but its wants (rules/wants/Wants.h).
class CookBook : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("CookBook");

    CookBook();

    Recipe* GetRecipe(std::string_view id) const { return Recipes.Get(id); } // or null

    void AddShopItem(ShopItem* item);                                              // an id that is taken already is an error
    ShopItem* GetShopItem(std::string_view id) const { return ShopItems.Get(id); } // or null
    std::vector<ShopItem*> GetShopItems() const;

    Table<Text, Recipe*> Recipes = Table<Text, Recipe*>::Empty(); // stories and templates
    int Version = 0;
    int Revision = 0;
    Text Tag;
    Table<Text, Base*> Objects = Table<Text, Base*>::Empty();
    Table<Text, List<Base*>> Groups = Table<Text, List<Base*>>::Empty(); // by content element, in reading order
    Table<int, Want*> Wants = Table<int, Want*>::Empty();
    Table<Text, List<int>> Triggers = Table<Text, List<int>>::Empty(); // for each object, the wants it fires
    Table<Text, ShopItem*> ShopItems = Table<Text, ShopItem*>::Empty();
    Table<int, List<Text>> ReverseTriggers = Table<int, List<Text>>::Empty(); // for each want, the objects that fire it
    Data::Map* Map;
    Data::Camp* Camp;
    Text Init = ""; // the gains that a new game starts with
    Data::VersionOverride* VersionOverride = nullptr;
};

}
