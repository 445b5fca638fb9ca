/*
 * Holds the tables that the settings are read through: one row for each number and one for each
 * text. A number's row gives its default and says how a download is turned into its value; a
 * text's row gives its key and first content. Numbers are looked up by using their Category as an
 * index, so the order of the rows is part of the contract, and a check at compile time guards it.
 */
#pragma once

#include "rules/settings/GlobalSettings.h"

#include <iterator>

// All settings, a line each.
namespace ThornwakeIsland::GlobalSettings
{

// Units for downloads only. Defaults in the table are already in seconds: healHours has the
// default 7200, and a downloaded "2" gives 2 * 3600, the same.
constexpr int SecondsPerHour = 3600;
constexpr int SecondsPerDay = 86400;

// A whole number: what it is as long as nobody says otherwise, and where a download brings it. That is a key of its own,
// in units of so many, or a field of the JSON document under a key.
struct NumberSetting
{
    // The type of the fourth argument picks the constructor: a number is a unit, a text is the
    // name of a field. With only two arguments Key stays null and downloads pass the row by.
    constexpr NumberSetting(Category name, int builtIn, const char* key = nullptr, int unit = 1)
        : Name(name), BuiltIn(builtIn), Key(key), Unit(unit)
    {
    }
    // Several rows may name the same document, each with its own field. The unit stays 1, as
    // fields are taken without conversion.
    constexpr NumberSetting(Category name, int builtIn, const char* document, const char* field)
        : Name(name), BuiltIn(builtIn), Key(document), Field(field)
    {
    }

    // Must equal the row's place in the table, which the check below enforces.
    Category Name;
    int BuiltIn;
    // A null Key means that no download brings the number. A null Field means that the text under
    // Key is the number itself.
    const char *Key, *Field = nullptr;
    int Unit = 1;
};

// The value pack times show how defaults and units differ: the default 43200 is half a day, while
// a download counts whole days, so "1" gives 86400. A half day can't be downloaded, because
// fractions are refused.
constexpr NumberSetting AllNumbers[] = {
    {GARDEN_BOMB_COST, 9, "gardenSettings", "priceBomb"},
    {GARDEN_NEW_TILE_COST, 3, "gardenSettings", "priceNewTile"},
    {GARDEN_MOVES_COST, 15, "gardenSettings", "priceMoves"},
    {GARDEN_WINTER_BOMB_COST, 9, "gardenWinterSettings", "priceBomb"},
    {GARDEN_WINTER_NEW_TILE_COST, 3, "gardenWinterSettings", "priceNewTile"},
    {GARDEN_WINTER_MOVES_COST, 15, "gardenWinterSettings", "priceMoves"},
    {GARDEN_WINTER_RAIN_COST, 15, "gardenWinterSettings", "priceRain"},
    {GARDEN_WINTER_SUNSHINE_COST, 15, "gardenWinterSettings", "priceSun"},
    {STEAM_ENGINE_COST, 100, "steamEngineCost"},
    {STEAM_ENGINE_DURATION, 2700},
    {STEAM_ENGINE_COOLDOWN, 10800},
    {RUSH_CONFIRM_THRESHOLD, 26, "rushConfirmation"},
    {CARD_PACK_COST, 600, "cardPackCost"},
    {AD_HEAL_TIME, 7200, "healHours", SecondsPerHour},
    {AD_PARADROP_LIMIT, 10, "paradropAdLimit"},
    {AD_PARADROP_MIN, 10, "paradropAdMin"},
    {AD_PARADROP_MAX, 10, "paradropAdMax"},
    {AD_PARADROP_EXP, 4, "paradropAdExp"},
    {SHOP_TIER_1, 250},
    {SHOP_TIER_2, 550},
    {SHOP_TIER_3, 1400},
    {SHOP_TIER_4, 3000},
    {SHOP_TIER_5, 6200},
    {SHOP_TIER_6, 16000},
    {SHOP_TIER_7, 35000},
    {SHOP_PERSON_MONKEY, 250},
    {SHOP_PERSON_HANK, 490},
    {SHOP_PERSON_BEAR, 700},
    {SHOP_PERSON_SARA, 990},
    {SHOP_PERSON_VOLTAIRE, 1990},
    {SHOP_PERSON_WILLY, 1300},
    {SHOP_PERSON_LUCY, 2990},
    {SHOP_PERSON_JONATHAN, 4990},
    {SHOP_PERSON_JOSEPH, 9900},
    {SHOP_PERSON_TEDDY, 50},
    {SHOP_PERSON_BRUNHILD, 500},
    {SHOP_PERSON_FLAKE, 10000},
    {SHOP_PERSON_CHARON, 30000},
    {VALUE_PACK_DISCOUNT_DURATION, 43200, "valuePackDiscountDuration", SecondsPerDay},
    {VALUE_PACK_DISCOUNT_DELAY, 43200, "valuePackDiscountDelay", SecondsPerDay},
    {VALUE_PACK_REPEAT_CYCLE_DELAY, 43200, "valuePackResetDays", SecondsPerDay},
    {RUSH_RANGE_1, 20},
    {RUSH_RANGE_2, 60},
    {RUSH_RANGE_3, 3600},
    {RUSH_FACTOR_1, 100},
    {RUSH_FACTOR_2, 25},
    {RUSH_FACTOR_3, 10},
    {RESOURCE_FACTOR_FOOD, 100},
    {RESOURCE_FACTOR_WOOD, 90},
    {RESOURCE_FACTOR_ROPE, 80},
    {RESOURCE_FACTOR_STONE, 50},
    {RESOURCE_FACTOR_METAL, 30},
    {RESOURCE_FACTOR_COAL, 20},
    {RESOURCE_RANGE_1, 0},
    {RESOURCE_RANGE_2, 100},
    {RESOURCE_RANGE_3, 400},
    {RESOURCE_RANGE_4, 1000},
    {RESOURCE_RANGE_5, 4000},
    {RESOURCE_RANGE_6, 20000},
    {RESOURCE_RANGE_7, 130000},
    {GEM_RANGE_1, 0},
    {GEM_RANGE_2, 25},
    {GEM_RANGE_3, 100},
    {GEM_RANGE_4, 125},
    {GEM_RANGE_5, 250},
    {GEM_RANGE_6, 600},
    {GEM_RANGE_7, 1950},
    {SEARCH_GEM_BASE_AMOUNT, 10},
    {SEARCH_GEM_RANDOM_PERCENT, 40},
    {SEARCH_RESOURCE_MIN_PERCENT, 2},
    {SEARCH_RESOURCE_MAX_PERCENT, 5},
    {SEARCH_RESOURCE_RANDOM_PERCENT, 40},
    {LABOR_MAX_DURATION, 28800},
    {CUPID_DELAY, 1200, "cupid", "delay"},
    {CUPID_REWARD_MIN, 1, "cupid", "minReward"},
    {CUPID_REWARD_MAX, 1, "cupid", "maxReward"},
    {INSTANT_BUY_FACTOR, 3, "instantBuy", "factor"},
    {INSTANT_BUY_MIN, 10, "instantBuy", "min"},
    {INSTANT_BUY_MAX, 1000, "instantBuy", "max"},
    {RUSH_HALF_COST, 9},
    {SHOP_TIER_EXTRA_1, 2400},
    {SHOP_TIER_EXTRA_2, 4800},
    {SHOP_TIER_EXTRA_3, 12000},
};

// Devices keep the numbers as a row, so a new one goes to the end of both.
constexpr bool StandInTheOrderOfTheirNames()
{
    // If the table is too short, the loop would read past its end, which is an error in a constant
    // expression and stops the build as well.
    for (int place = 0; place < CATEGORY_COUNT; ++place)
        if (AllNumbers[place].Name != place) return false;
    // Catches surplus rows at the end, which the loop doesn't reach.
    return std::size(AllNumbers) == CATEGORY_COUNT;
}
// A new row at the front would shift the rows kept on devices: the number saved at place 8 for
// STEAM_ENGINE_COST would be read as GARDEN_WINTER_SUNSHINE_COST. A new one at the end is merely
// missing from an old row and stays Unset. The check compares names and places, so it can't notice
// when enum and table are both changed in the middle.
static_assert(StandInTheOrderOfTheirNames());

// A text, most often a JSON document: what it is before anything was downloaded, and whether the device remembers it.
struct TextSetting
{
    // Serves both as the name in a download and as the key on the device.
    std::string Key, BuiltIn = "";
    // When false, the text isn't read at the start, so its BuiltIn isn't used either and GetString
    // can answer with the caller's default.
    bool IsKept = true;
};

// The prices in the garden documents repeat defaults from AllNumbers. The built-in documents are
// not parsed for numbers, so a changed default has to be entered in both tables. As the rows hold
// strings, they are constructed at program start in each source file that includes this; settings
// must not be read from static initializers that may run earlier.
const TextSetting AllTexts[] = {
    {"gardenSettings", R"({"levelsUpdateUrl":"","priceBomb":9,"priceNewTile":3,"priceMoves":15})"},
    {"gardenWinterSettings", R"({"levelsUpdateUrl":"","priceBomb":9,"priceNewTile":3,"priceMoves":15,"priceSun":15,"priceRain":15})"},
    {"shopItemsHide", "gem_shop_item_2,gem_shop_item_1,gem_shop_item_disc_05,gem_shop_item_disc_10,gem_shop_item_disc_20"},
    {"dailyRewardId"},
    {"dailyRewardContent"},
    {"dailyRewardData"},
    {"liveEvents"},
    {"crosspromo"},
    {"huntSettings"},
    {"pirateSettings"},
    {"valuePackTest",
     R"({"Tests":[{"name":"vpTestTwo","selectedPack":null,"defaultPack":"bp","packs":["bp","bp_weak"],"chances":[100,100]}]})"},
    {"xmasRewards"},
    {"damselEventSettings"},
    {"adSettings"},
    {"livePackData", "", false},
    {"livePackButton", "", false},
};

}
