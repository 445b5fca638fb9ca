#pragma once

#include "engine/core/Event.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

// The settings that can be tuned from outside while the game is on the players' phones: prices, durations and limits as
// whole numbers, and whole documents as texts. What was downloaded is kept on the device; without a download the built-in
// defaults hold. Created at the first use.
namespace ThornwakeIsland::GlobalSettings
{

// The numbers; SettingTable.h says what they are and where they come from.
enum Category : int
{
    GARDEN_BOMB_COST,
    GARDEN_NEW_TILE_COST,
    GARDEN_MOVES_COST,
    GARDEN_WINTER_BOMB_COST,
    GARDEN_WINTER_NEW_TILE_COST,
    GARDEN_WINTER_MOVES_COST,
    GARDEN_WINTER_RAIN_COST,
    GARDEN_WINTER_SUNSHINE_COST,
    STEAM_ENGINE_COST,
    STEAM_ENGINE_DURATION,
    STEAM_ENGINE_COOLDOWN,
    RUSH_CONFIRM_THRESHOLD,
    CARD_PACK_COST,
    AD_HEAL_TIME,
    AD_PARADROP_LIMIT,
    AD_PARADROP_MIN,
    AD_PARADROP_MAX,
    AD_PARADROP_EXP,
    SHOP_TIER_1,
    SHOP_TIER_2,
    SHOP_TIER_3,
    SHOP_TIER_4,
    SHOP_TIER_5,
    SHOP_TIER_6,
    SHOP_TIER_7,
    SHOP_PERSON_MONKEY,
    SHOP_PERSON_HANK,
    SHOP_PERSON_BEAR,
    SHOP_PERSON_SARA,
    SHOP_PERSON_VOLTAIRE,
    SHOP_PERSON_WILLY,
    SHOP_PERSON_LUCY,
    SHOP_PERSON_JONATHAN,
    SHOP_PERSON_JOSEPH,
    SHOP_PERSON_TEDDY,
    SHOP_PERSON_BRUNHILD,
    SHOP_PERSON_FLAKE,
    SHOP_PERSON_CHARON,
    VALUE_PACK_DISCOUNT_DURATION,
    VALUE_PACK_DISCOUNT_DELAY,
    VALUE_PACK_REPEAT_CYCLE_DELAY,
    RUSH_RANGE_1,
    RUSH_RANGE_2,
    RUSH_RANGE_3,
    RUSH_FACTOR_1,
    RUSH_FACTOR_2,
    RUSH_FACTOR_3,
    RESOURCE_FACTOR_FOOD,
    RESOURCE_FACTOR_WOOD,
    RESOURCE_FACTOR_ROPE,
    RESOURCE_FACTOR_STONE,
    RESOURCE_FACTOR_METAL,
    RESOURCE_FACTOR_COAL,
    RESOURCE_RANGE_1,
    RESOURCE_RANGE_2,
    RESOURCE_RANGE_3,
    RESOURCE_RANGE_4,
    RESOURCE_RANGE_5,
    RESOURCE_RANGE_6,
    RESOURCE_RANGE_7,
    GEM_RANGE_1,
    GEM_RANGE_2,
    GEM_RANGE_3,
    GEM_RANGE_4,
    GEM_RANGE_5,
    GEM_RANGE_6,
    GEM_RANGE_7,
    SEARCH_GEM_BASE_AMOUNT,
    SEARCH_GEM_RANDOM_PERCENT,
    SEARCH_RESOURCE_MIN_PERCENT,
    SEARCH_RESOURCE_MAX_PERCENT,
    SEARCH_RESOURCE_RANDOM_PERCENT,
    LABOR_MAX_DURATION,
    CUPID_DELAY,
    CUPID_REWARD_MIN,
    CUPID_REWARD_MAX,
    INSTANT_BUY_FACTOR,
    INSTANT_BUY_MIN,
    INSTANT_BUY_MAX,
    RUSH_HALF_COST,
    SHOP_TIER_EXTRA_1,
    SHOP_TIER_EXTRA_2,
    SHOP_TIER_EXTRA_3,
    CATEGORY_COUNT
};

// The areas of the game that a test group may get a variant of. Each has one character of the A/B test text.
enum TestGroupId : int
{
    GARDEN,
    GARDEN_WINTER,
    STEAM_ENGINE,
    CARD_PACK,
    AD_HEAL,
    AD_PARADROP,
    SHOP_TIERS,
    SHOP_PEOPLE,
    VALUE_PACK,
    RUSH,
    RESOURCE_FACTORS,
    RESOURCE_CONVERSION,
    SEARCH,
    LABOR,
    CUPID
};

// The value of the test group, else the downloaded one, else the built-in default.
int GetValue(Category category);

// The text under a key. Keys that are read at the start are always there, empty when nothing was ever stored: take the
// empty text as "none". The default is for the few keys that only a download brings.
std::string GetString(std::string_view key, std::string_view missing = {});
void SetString(std::string_view key, std::string value);

// Shop items that the shop must not offer, in the order they were named. May hold an empty id.
const std::vector<std::string>& ShopItemsHide();

// Starts anew from the built-in defaults and what the device keeps.
void Load();

// Writes everything to the device.
void Save();

// Takes a download in, keeps it on the device and tells the listeners. Whoever asked for single keys names them: a number
// that was asked for and didn't come goes back to its default, all others stay. No names: everything was asked for.
void ParseRemote(const std::map<std::string, std::string>& data, const std::vector<std::string>& asked = {});

// What a test group gets. Kept with the next Save.
void SetValue(Category category, int value);
void SetValue(TestGroupId resource, std::string_view group);
std::string AbTest();
std::string ScenarioGroupId();

// Raised after every Load and every download.
extern Engine::Event<> OnUpdate;

}
