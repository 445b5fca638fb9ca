#include "rules/settings/GlobalSettings.h"

#include "engine/device/Files.h"
#include "engine/device/MemoryDisk.h"
#include "engine/device/Preferences.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::GlobalSettings;

namespace
{
class GlobalSettingsTest : public testing::Test
{
protected:
    GlobalSettingsTest()
    {
        Engine::Files::SetDisk(&disk);
        Engine::Preferences::Reload();
        Load();
    }
    ~GlobalSettingsTest()
    {
        Engine::Preferences::DeleteAll();
        Load(); // for the tests that follow
        Engine::Files::SetDisk(nullptr);
        Engine::Preferences::Reload();
    }

    Engine::MemoryDisk disk;
};
}

TEST_F(GlobalSettingsTest, StandOnTheirBuiltInDefaults)
{
    EXPECT_EQ(GetValue(CARD_PACK_COST), 600);
    EXPECT_EQ(GetValue(RUSH_CONFIRM_THRESHOLD), 26);
    EXPECT_EQ(GetValue(SHOP_PERSON_CHARON), 30000);
    EXPECT_EQ(GetValue(LABOR_MAX_DURATION), 28800);
    EXPECT_EQ(GetValue(SHOP_TIER_EXTRA_3), 12000);
    EXPECT_EQ(GetValue(GARDEN_BOMB_COST), 9);
    EXPECT_EQ(GetString("liveEvents", "none"), "") << "known keys are always there";
    EXPECT_EQ(GetString("livePackData", "none"), "none");
    EXPECT_EQ(ShopItemsHide().size(), 5u);
}

TEST_F(GlobalSettingsTest, TakeADownloadAndKeepItOnTheDevice)
{
    int told = 0;
    Engine::Trackable listener;
    OnUpdate.Add(&listener, [&told] { ++told; });
    ParseRemote({
        {"healHours", "3"},
        {"cardPackCost", "2.5"},
        {"steamEngineCost", " +70 "},
        {"valuePackResetDays", "999999"},
        {"gardenSettings", R"({"priceBomb":40,"priceNewTile":"7"})"},
        {"cupid", "{broken"},
        {"shopItemsHide", "person_shop_item_bear,,gem_shop_item_disc_05"},
        {"livePackData", "pack"},
    });
    EXPECT_EQ(told, 1);

    for (bool restarted : {false, true})
    {
        if (restarted)
        {
            Engine::Preferences::Reload();
            Load();
        }
        EXPECT_EQ(GetValue(AD_HEAL_TIME), 3 * 3600);
        EXPECT_EQ(GetValue(CARD_PACK_COST), 600) << "no whole number";
        EXPECT_EQ(GetValue(STEAM_ENGINE_COST), 70);
        EXPECT_EQ(GetValue(VALUE_PACK_REPEAT_CYCLE_DELAY), 43200) << "too many seconds for a number";
        EXPECT_EQ(GetValue(GARDEN_BOMB_COST), 40);
        EXPECT_EQ(GetValue(GARDEN_NEW_TILE_COST), 7);
        EXPECT_EQ(GetValue(GARDEN_MOVES_COST), 15) << "not in the document";
        EXPECT_EQ(GetValue(CUPID_DELAY), 1200);
        EXPECT_EQ(ShopItemsHide(), (std::vector<std::string>{"gem_shop_item_disc_05", "gem_shop_item_disc_10", "gem_shop_item_disc_20",
                                                             "person_shop_item_bear", ""}));
        EXPECT_EQ(GetString("livePackData", "none"), restarted ? "none" : "pack");
    }
}

TEST_F(GlobalSettingsTest, UnsetOnlyWhatWasAskedForAndDidNotCome)
{
    ParseRemote({{"healHours", "3"}, {"cardPackCost", "500"}});
    ParseRemote({{"liveEvents", "[]"}}, {"liveEvents", "healHours"});
    EXPECT_EQ(GetValue(AD_HEAL_TIME), 7200);
    EXPECT_EQ(GetValue(CARD_PACK_COST), 500);
    ParseRemote({{"liveEvents", "[]"}});
    EXPECT_EQ(GetValue(CARD_PACK_COST), 600);
}

// A kept row may have fewer numbers than there are settings.
TEST_F(GlobalSettingsTest, KnowWhatDevicesHaveKeptByPlace)
{
    std::string row;
    for (int place = 0; place < 80; ++place) row += std::to_string(1000 + place) + ",";
    Engine::Preferences::Set("global_settings_playfab", row + "-1");
    Load();
    EXPECT_EQ(GetValue(GARDEN_BOMB_COST), 1000);
    EXPECT_EQ(GetValue(AD_HEAL_TIME), 1013);
    EXPECT_EQ(GetValue(SHOP_PERSON_CHARON), 1037);
    EXPECT_EQ(GetValue(GEM_RANGE_1), 1060);
    EXPECT_EQ(GetValue(RUSH_HALF_COST), 1079);
    EXPECT_EQ(GetValue(SHOP_TIER_EXTRA_1), 2400);
    EXPECT_EQ(GetValue(SHOP_TIER_EXTRA_3), 12000);
}

TEST_F(GlobalSettingsTest, KeepTheGroupsOfATestOnTheDevice)
{
    SetValue(CARD_PACK, "beta");
    SetValue(CUPID, "");
    SetString("global_settings_scenario", "rainy");
    Save();
    Engine::Preferences::Reload();
    Load();
    EXPECT_EQ(AbTest(), "xxxb" + std::string(28, 'x'));
    EXPECT_EQ(ScenarioGroupId(), "rainy");
}
