#include "rules/settings/GlobalSettings.h"

#include "content/reading/Json.h"
#include "content/reading/Numbers.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "rules/settings/Addresses.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <optional>

namespace ThornwakeIsland::GlobalSettings
{

using Engine::Preferences;

Engine::Event<> OnUpdate;

namespace
{

// One value a category; Unset where the layer has nothing to say.
using Layer = std::array<int, CATEGORY_COUNT>;
constexpr int Unset = -1;

constexpr Layer Defaults = {
    250,   50,    300,                                                                 // garden
    250,   50,    300,   300,  300,                                                    // winter garden
    100,   2700,  10800,                                                               // steam engine
    26,                                                                                // rush confirmation
    600,                                                                               // card pack
    7200,                                                                              // healing by ad
    10,    10,    10,    4,                                                            // paradrop
    250,   550,   1400,  3000, 6200, 16000, 35000,                                     // gem packs
    250,   490,   700,   990,  1990, 1300,  2990,   4990, 9900, 50, 500, 10000, 30000, // people
    43200, 43200, 43200,                                                               // value packs
    20,    60,    3600,  100,  25,   10,                                               // rushing
    100,   90,    80,    50,   30,   20,                                               // weights of resources
    0,     100,   400,   1000, 4000, 20000, 130000,                                    // so many resources …
    0,     25,    100,   125,  250,  600,   1950,                                      // … cost so many gems
    10,    40,    2,     5,    40,                                                     // searching
    28800,                                                                             // labour
    1200,  1,     1,                                                                   // cupid
    3,     10,    1000,                                                                // instant building
    9,                                                                                 // half a rush
    2400,  4800,  12000,                                                               // gem packs on discount
};

const std::string GardenSettings =
    fmt::format(R"({{"levelsUpdateUrl":"{}","priceBomb":25,"priceNewTile":9,"priceMoves":45}})", Addresses::GardenLevels);
const std::string GardenWinterSettings = fmt::format(R"({{"levelsUpdateUrl":"{}"}})", Addresses::GardenWinterLevels);

constexpr const char* HiddenByDefault = "gem_shop_item_2,gem_shop_item_1,gem_shop_item_disc_05,gem_shop_item_disc_10,gem_shop_item_disc_20";
constexpr const char* AlwaysHidden[] = {"gem_shop_item_disc_05", "gem_shop_item_disc_10", "gem_shop_item_disc_20"};

// What the device keeps, with what it is before anything was stored.
struct StoredText
{
    const char* Key;
    std::string BuiltIn = "";
};
const StoredText StoredTexts[] = {
    {"gardenSettings", GardenSettings},
    {"gardenWinterSettings", GardenWinterSettings},
    {"liveEvents"},
    {"shopItemsHide", HiddenByDefault},
    {"dailyRewardId"},
    {"dailyRewardContent"},
    {"dailyRewardData"},
    {"global_settings_abtest"},
    {"global_settings_scenario"},
    {"global_settings_swrve"},
    {"global_settings_playfab"},
    {"huntSettings"},
    {"pirateSettings"},
    {"valuePackTest"},
    {"xmasRewards"},
    {"damselEventSettings"},
    {"adSettings"},
    {"crosspromo"},
};

// Numbers that a download brings under a key of their own, in units of so many.
struct DownloadedNumber
{
    const char* Key;
    Category Target;
    int Unit = 1;
};
constexpr int SecondsPerHour = 3600;
constexpr int SecondsPerDay = 86400;
constexpr DownloadedNumber DownloadedNumbers[] = {
    {"paradropAdLimit", AD_PARADROP_LIMIT},
    {"paradropAdMin", AD_PARADROP_MIN},
    {"paradropAdMax", AD_PARADROP_MAX},
    {"paradropAdExp", AD_PARADROP_EXP},
    {"rushConfirmation", RUSH_CONFIRM_THRESHOLD},
    {"steamEngineCost", STEAM_ENGINE_COST},
    {"cardPackCost", CARD_PACK_COST},
    {"healHours", AD_HEAL_TIME, SecondsPerHour},
    {"valuePackResetDays", VALUE_PACK_REPEAT_CYCLE_DELAY, SecondsPerDay},
    {"valuePackDiscountDuration", VALUE_PACK_DISCOUNT_DURATION, SecondsPerDay},
    {"valuePackDiscountDelay", VALUE_PACK_DISCOUNT_DELAY, SecondsPerDay},
};

// Numbers that a download brings inside a document.
struct DocumentNumber
{
    const char* Document;
    const char* Field;
    Category Target;
};
constexpr DocumentNumber DocumentNumbers[] = {
    {"gardenSettings", "priceBomb", GARDEN_BOMB_COST},
    {"gardenSettings", "priceNewTile", GARDEN_NEW_TILE_COST},
    {"gardenSettings", "priceMoves", GARDEN_MOVES_COST},
    {"gardenWinterSettings", "priceBomb", GARDEN_WINTER_BOMB_COST},
    {"gardenWinterSettings", "priceNewTile", GARDEN_WINTER_NEW_TILE_COST},
    {"gardenWinterSettings", "priceMoves", GARDEN_WINTER_MOVES_COST},
    {"gardenWinterSettings", "priceSun", GARDEN_WINTER_SUNSHINE_COST},
    {"gardenWinterSettings", "priceRain", GARDEN_WINTER_RAIN_COST},
    {"cupid", "delay", CUPID_DELAY},
    {"cupid", "minReward", CUPID_REWARD_MIN},
    {"cupid", "maxReward", CUPID_REWARD_MAX},
    {"instantBuy", "factor", INSTANT_BUY_FACTOR},
    {"instantBuy", "min", INSTANT_BUY_MIN},
    {"instantBuy", "max", INSTANT_BUY_MAX},
};

// Texts that a download brings, kept as they come.
constexpr const char* DownloadedTexts[] = {
    "gardenSettings",      "gardenWinterSettings", "dailyRewardContent", "dailyRewardId",  "dailyRewardData", "liveEvents",
    "crosspromo",          "shopItemsHide",        "huntSettings",       "pirateSettings", "valuePackTest",   "xmasRewards",
    "damselEventSettings", "livePackData",         "livePackButton",     "adSettings",
};

struct Store
{
    Layer TestGroup;
    Layer Downloaded;
    std::array<char, 32> Groups; // of the A/B test, one a SwrveResourceId
    std::map<std::string, std::string, std::less<>> Texts;
    std::vector<std::string> Hidden;

    Store()
    {
        TestGroup.fill(Unset);
        Downloaded.fill(Unset);
        Groups.fill('x');
        for (const StoredText& text : StoredTexts) Texts[text.Key] = Preferences::GetString(text.Key, text.BuiltIn);
        ReadHidden();
        Read(Texts["global_settings_playfab"], Downloaded);
        Read(Texts["global_settings_swrve"], TestGroup);
    }

    // Calls take(part) for each part between commas; once for a text without one.
    template<class F> static void Split(std::string_view text, F take)
    {
        for (size_t from = 0; from <= text.size();)
        {
            size_t to = std::min(text.find(',', from), text.size());
            take(text.substr(from, to - from));
            from = to + 1;
        }
    }

    void ReadHidden()
    {
        Hidden.assign(std::begin(AlwaysHidden), std::end(AlwaysHidden));
        const std::string& text = Texts["shopItemsHide"];
        if (text.empty()) return;
        Split(text,
              [&](std::string_view id)
              {
                  if (std::ranges::find(Hidden, id) == Hidden.end()) Hidden.emplace_back(id);
              });
    }

    static void Read(const std::string& text, Layer& layer)
    {
        size_t place = 0;
        Split(text,
              [&](std::string_view part)
              {
                  std::optional<int> value = Data::Numbers::ReadInt(part);
                  if (value && place < layer.size()) layer[place] = *value;
                  ++place;
              });
    }
};

std::optional<Store> store;

Store& Current()
{
    if (!store) Load();
    return *store;
}

// A whole number and nothing else, times its unit. Unset when it is none or doesn't fit.
int ReadNumber(std::string_view text, int unit)
{
    while (!text.empty() && std::isspace(uint8_t(text.front()))) text.remove_prefix(1);
    while (!text.empty() && std::isspace(uint8_t(text.back()))) text.remove_suffix(1);
    if (text.starts_with('+')) text.remove_prefix(1);
    int64_t value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || !std::in_range<int>(value)) return Unset;
    value *= unit;
    return std::in_range<int>(value) ? int(value) : Unset;
}

}

int GetValue(Category category)
{
    Store& now = Current();
    if (int value = now.TestGroup[category]; value != Unset) return value;
    if (int value = now.Downloaded[category]; value != Unset) return value;
    return Defaults[category];
}

std::string GetString(std::string_view key, std::string_view missing)
{
    Store& now = Current();
    auto found = now.Texts.find(key);
    return found == now.Texts.end() ? std::string(missing) : found->second;
}

void SetString(std::string_view key, std::string value)
{
    Current().Texts.insert_or_assign(std::string(key), std::move(value));
}

const std::vector<std::string>& ShopItemsHide()
{
    return Current().Hidden;
}

void Load()
{
    store.emplace();
    OnUpdate.Raise();
}

void Save()
{
    Store& now = Current();
    SetString("global_settings_playfab", fmt::format("{}", fmt::join(now.Downloaded, ",")));
    SetString("global_settings_swrve", fmt::format("{}", fmt::join(now.TestGroup, ",")));
    SetString("global_settings_abtest", std::string(now.Groups.begin(), now.Groups.end()));
    SetString("shopItemsHide", fmt::format("{}", fmt::join(now.Hidden, ",")));
    for (const auto& [key, text] : now.Texts) Preferences::Set(key, text);
    Preferences::Save();
}

void ParsePlayfab(const std::map<std::string, std::string>& data, const std::vector<std::string>& asked)
{
    Store& now = Current();
    for (const DownloadedNumber& number : DownloadedNumbers)
    {
        if (auto found = data.find(number.Key); found != data.end())
            now.Downloaded[number.Target] = ReadNumber(found->second, number.Unit);
        else if (asked.empty() || std::ranges::find(asked, number.Key) != asked.end())
            now.Downloaded[number.Target] = Unset;
    }

    std::string_view read; // several numbers stand in one document
    Data::Json document;
    for (const DocumentNumber& number : DocumentNumbers)
    {
        auto found = data.find(number.Document);
        if (found == data.end()) continue;
        if (read != number.Document) document = Data::Json::Read(found->second);
        read = number.Document;
        const Data::Json& value = document[number.Field];
        if (document.IsObject()) now.Downloaded[number.Target] = ReadNumber(value.AsText(value.Write()), 1);
    }

    for (const char* key : DownloadedTexts)
        if (auto found = data.find(key); found != data.end()) SetString(key, found->second);
    if (data.contains("shopItemsHide")) now.ReadHidden();

    Save();
    OnUpdate.Raise();
}

void SetValue(Category category, int value)
{
    Current().TestGroup[category] = value;
}

void SetValue(SwrveResourceId resource, std::string_view group)
{
    if (!group.empty()) Current().Groups[resource] = group.front();
}

std::string AbTest()
{
    return GetString("global_settings_abtest");
}

std::string ScenarioGroupId()
{
    return GetString("global_settings_scenario", "original");
}

}
