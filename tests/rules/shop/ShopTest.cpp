#include "content/records/Duration.h"
#include "content/records/items/Item.h"
#include "content/records/places/Build.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/core/Time.h"
#include "rules/managers/BuildManager.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "rules/shop/StorePurchase.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Logic::CostGain;
using Logic::ShopCostGain;

// A shop that sells wood, food and rope for gems, bells for 40 gems, gulls for two bells, and gems for money.
class Shop : public Island
{
protected:
    Shop()
    {
        std::string offers = "<shopItem id='odd' type='other'><gain id='resource_wood'/></shopItem>"; // is left out
        auto sell = [&](std::string id, std::string price, std::string gain, std::string value, std::string sku = "")
        {
            offers += "<shopItem id='" + id + "' type='other'><cost sku='" + sku + "'>" + price + "</cost><gain id='" + gain + "' value='" +
                      value + "'><itemModifier id='" + gain + "' current='" + value + "'/></gain></shopItem>";
        };
        sell("wood_offer", "<itemModifier id='resource_gem' current='-10'/>", "resource_wood", "40");
        sell("food_offer", "<itemModifier id='resource_gem' current='-10'/>", "resource_food", "40");
        sell("bell_offer", "<itemModifier id='resource_gem' current='-40'/>", "bell", "1");
        sell("gull_offer", "<itemModifier id='bell' current='-2'/>", "gull", "1");
        sell("gem_shop_item_1", "", "resource_gem", "1", "gems.small");
        sell("gem_shop_item_4", "", "resource_gem", "1", "gems.middle");
        sell("gem_shop_item_5", "", "resource_gem", "1", "gems.large");
        sell("person_shop_item_bear", "<itemModifier id='resource_gem' current='-90'/>", "bear", "1");
        Start(Compile(R"(
            <resource id='resource_gem'><amount current='200' max='9999'/></resource>
            <resource id='resource_wood'><amount current='5' max='150'/></resource><resource id='resource_food'><amount max='150'/></resource>
            <part id='bell'><amount max='9'/></part><part id='gull'><amount max='9'/></part><key id='map'><amount max='1'/></key><person id='bear'/>
            <build id='villa'><tier id='house'/></build><build id='hut'><tier id='house'/><amount max='9'/><cost><itemAmount id='resource_wood' max='55'/><itemAmount id='resource_wood' max='50'/></cost>
                <parts><itemAmount id='bell' max='3'/></parts></build>)" +
                      offers));
        ShopManager::Load();
    }

    static Data::Item* Item(const char* id) { return Collection::GetObject<Data::Item>(id); }
    static int Stock(const char* id) { return int(Item(id)->Amount->Current()); }
    static bool Pay(std::string_view parent)
    {
        CostGain pair(parent, nullptr);
        return ShopManager::TryToPay(&pair);
    }
};

TEST_F(Shop, FollowsTheSettingsInPricesAndPacks)
{
    const ShopCostGain* bear = ShopManager::GetCostGainForObject(Collection::GetObject("bear"));
    EXPECT_EQ(bear->CostItemModifier->Current, -700);
    EXPECT_EQ(bear->CostValue, "700");
    EXPECT_EQ(ShopManager::Get(ShopManager::GetBySku("gems.large"))->GainItemModifier->Current, 6200);
    EXPECT_EQ(ShopManager::GetClosestGemIAP(100)->ShopItem->Id, "gem_shop_item_4") << "the smallest pack is hidden";
    EXPECT_EQ(ShopManager::GetClosestGemIAP(3000)->ShopItem->Id, "gem_shop_item_5") << "just enough is too little";
    EXPECT_EQ(ShopManager::GetClosestGemIAP(100000), nullptr);
}

TEST_F(Shop, TakesAWholePriceOrNothing)
{
    Data::ShopItem* wood = ShopManager::Get("wood_offer");
    EXPECT_TRUE(ShopManager::TryToPay(ShopManager::Get(wood)));
    EXPECT_EQ(Stock("resource_wood"), 45);
    EXPECT_EQ(Stock("resource_gem"), 190);

    CostGain twice("<cost><itemModifier id='resource_wood' current='-30'/><itemModifier id='resource_wood' current='-30'/></cost>",
                   nullptr);
    EXPECT_TRUE(ShopManager::CanPay(&twice)) << "each line alone can be paid";
    EXPECT_FALSE(ShopManager::TryToPay(&twice));
    EXPECT_EQ(Stock("resource_wood"), 45);

    Item("resource_wood")->Amount->Max = 100;
    CostGain third("<cost><itemModifier id='resource_wood' percentMax='-0.3'/></cost>", nullptr);
    EXPECT_TRUE(ShopManager::TryToPay(&third));
    EXPECT_EQ(Stock("resource_wood"), 15) << "30 units, as shown, though 0.3 is a little more in single precision";

    ShopManager::RemoveCost(&twice);
    EXPECT_TRUE(ShopManager::TryToPay(&twice));
}

TEST_F(Shop, KnowsWhatCanBeBoughtInstead)
{
    struct Case
    {
        const char* Cost;
        bool CanPay, CanBuy;
    };
    for (const Case& c : {
             Case{"<itemModifier id='resource_wood' current='-5'/>", true, false},
             Case{"<itemModifier id='resource_wood' current='-6'/>", false, true},
             Case{"<itemModifier id='map' current='-1'/>", false, false},
             Case{"<itemModifier id='resource_wood' current='-6'/><itemModifier id='map' current='0'/>", false, false},
             Case{"<itemModifier id='ghost' current='-6'/>", true, false},
             Case{"<itemModifier id='resource_wood' percentMax='-0.04'/>", false, true}, // of the 150 that can be stored
         })
    {
        CostGain pair("<cost>" + std::string(c.Cost) + "</cost>", nullptr);
        EXPECT_EQ(ShopManager::CanPay(&pair), c.CanPay) << c.Cost;
        EXPECT_EQ(ShopManager::CanBuy(&pair), c.CanBuy) << c.Cost;
    }
}

TEST_F(Shop, AsksForAnythingThatTheIslandMakes)
{
    CostGain pair("<cost><itemModifier id='resource_random' current='-5'/></cost>", nullptr);
    EXPECT_EQ(std::get<Data::ItemModifier>(pair.Cost[0].Modifier).Item, Item("resource_food")) << "which makes nothing yet";
}

TEST_F(Shop, AsksLessAndLessForMore)
{
    for (auto [value, price] : {std::pair{0.f, 0.f}, {2.f, 2.f}, {6.f, 4.f}, {20.f, 8.f}, {-6.f, -4.f}})
        EXPECT_FLOAT_EQ(ShopManager::RushCostDiminishingReturns(value, 2), price) << value;
}

TEST_F(Shop, ShowsPrices)
{
    CostGain pair("<cost><itemModifier id='resource_wood' current='-5.5'/><itemModifier id='map' current='-1'/><energyModifier "
                  "max='5'/><skillModifier type='build'/></cost>",
                  nullptr);
    std::string shown;
    for (const ShopManager::PriceTag& tag : ShopManager::GetPriceTags(&pair)) shown += tag.Caption.Or("nothing") + " ";
    EXPECT_EQ(shown, "-5.5 5 nothing ");
}

TEST_F(Shop, SellsWhatABuildingLacks)
{
    auto* hut = Collection::GetObject<Data::Build>("hut");
    auto info = MissingManager::Buy(hut, {{.Item = Item("resource_gem"), .Required = 7}});
    EXPECT_EQ(info->Cost.size(), 2u) << "two lines of wood are one";
    EXPECT_EQ(info->Sum.Required, 28 + 3 * 40 + 7) << "100 wood, 3 bells and what is on top";
    EXPECT_TRUE(info->CanBuy && info->CanPay && !info->BuyGems);

    int called = 0;
    info->Callback = [&] { ++called; };
    MissingManager::Purchase(info, false);
    EXPECT_EQ(called, 0) << "so many gems are asked for first";
    MissingManager::Confirm(false);
    EXPECT_EQ(Stock("resource_gem"), 200);
    MissingManager::Confirm(true);
    EXPECT_EQ(called, 1);
    EXPECT_EQ(Stock("resource_gem"), 200 - 155);
    EXPECT_EQ(Stock("resource_wood"), 105);
    EXPECT_EQ(Stock("bell"), 3);
    EXPECT_FALSE(info->CanBuy);
}

TEST_F(Shop, FinishesBuildingsAtOnce)
{
    struct Case
    {
        float Done; // of the work
        int Level, MaxLevel, Gems;
    };
    auto* hut = Collection::GetObject<Data::Build>("hut");
    hut->Amount->Max = 20;
    hut->Duration = New<Data::Duration>();
    hut->Duration->Hours = 1;
    for (const Case& c : {Case{0, 1, 1, 21}, Case{0.5f, 1, 1, 12}, Case{1, 1, 1, 10}, Case{0, 1, 3, 18}, Case{0, 3, 3, 10}})
    {
        hut->Tier->Level = c.Level;
        Collection::GetObject<Data::Build>("villa")->Tier->Level = c.MaxLevel;
        Logic::BuildManager manager;
        manager.Load();
        hut->Amount->RawCurrent = c.Done * 20;
        EXPECT_EQ(ShopManager::GetCostOfTimeAndHp(hut), c.Gems) << c.Done << " at " << c.Level;
        EXPECT_LE(-ShopManager::CalculateRushCost(hut), c.Gems) << "for one trip, " << c.Done << " at " << c.Level;
    }

    int finished = 0;
    Engine::Trackable listener;
    Logic::LocationManager<Data::Build>::OnBeforeWork.Add(&listener, [&](Data::Build*, const Logic::Work::People& people)
                                                          { finished += people.empty(); });
    hut->Amount->RawCurrent = 0;
    EXPECT_EQ(ShopManager::GetInstantBuyFull(hut)->Extra[0].Required, 10);
    ShopManager::BuyInstantly(hut);
    EXPECT_EQ(Describe("hut"), "hut sealed 20/20 resource_wood 55/55 resource_wood 50/50");
    EXPECT_EQ(finished, 1);
}

TEST_F(Shop, SellsNothingThatCantBeStoredOrPaid)
{
    auto lacking = [](const char* id, int required)
    { return MissingManager::Buy(MissingItem{.Item = Item(id), .Required = required}, false); };
    EXPECT_FALSE(lacking("resource_wood", 151)->CanBuy) << "no room";
    EXPECT_FALSE(lacking("map", 1)->CanBuy) << "nobody sells it";
    EXPECT_FALSE(MissingManager::Buy(MissingItem{}, true)->CanBuy);

    int called = 0;
    auto map = lacking("map", 1);
    map->Callback = [&] { ++called; };
    MissingManager::Purchase(map, true);
    EXPECT_EQ(called, 0) << "nothing was bought";

    auto bells = lacking("bell", 6);
    EXPECT_TRUE(bells->BuyGems);
    bells->Callback = [&] { ++called; };
    MissingManager::Purchase(bells, true);
    EXPECT_EQ(called, 0);
    int asked = 0;
    Engine::Trackable listener;
    MissingManager::OnChange.Add(&listener, [&] { ++asked; });
    ASSERT_TRUE(ShopManager::OnPurchase("gems.large"));
    EXPECT_EQ(asked, 0) << "those gems are for something else";
    ASSERT_TRUE(ShopManager::OnPurchase("gems.middle"));
    EXPECT_EQ(asked, 1);
    MissingManager::Confirm(true);
    EXPECT_EQ(called, 1);
    EXPECT_EQ(Stock("bell"), 6);
}

// The smallest parcel that brings what is short, and no larger one.
TEST_F(Shop, SellsJustTheGemsThatAreShort)
{
    for (auto [bells, parcel, other] : {std::tuple(5, "", ""), {6, "gems.middle", "gems.large"}, {80, "gems.middle", "gems.large"}})
    {
        Item("resource_gem")->Amount->RawCurrent = 200;
        Item("bell")->Amount->RawCurrent = 0;
        Item("bell")->Amount->Max = 99;
        auto lacking = MissingManager::Buy(MissingItem{.Item = Item("bell"), .Required = bells}, false);
        MissingManager::Purchase(lacking, true);
        EXPECT_EQ(MissingManager::IsWaitingFor(parcel), *parcel != 0) << bells;
        EXPECT_FALSE(MissingManager::IsWaitingFor(other)) << bells;
    }
}

TEST_F(Shop, BuysPartsWithParts)
{
    std::vector<MissingItem> lines = ShopManager::CalculateMissingItems({{.Item = Item("gull"), .Required = 2}});
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[1].ToString(), "item:bell, required:4, available:0, satisfied:0, converted:True");
    EXPECT_EQ(MissingManager::Buy(MissingItem{.Item = Item("gull"), .Required = 2}, false)->Sum.Required, 4 * 40);
}

}
