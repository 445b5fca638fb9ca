#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "rules/shop/ShopManager.h"
#include "scenes/templates/Dialogs.h"
#include "shop/MissingItemView.h"
#include "shop/MissingView.h"
#include "support/Island.h"

#include <gmock/gmock.h>

namespace ThornwakeIsland
{

using Data::Collection;
using namespace Engine;

// 40 wood cost 10 gems; the player has 600.
class Missing : public Island
{
protected:
    Missing()
    {
        Start(Compile(R"(
            <resource id='resource_gem'><amount current='600' max='9999'/><iconInfo><icon id='icons_diamond'/></iconInfo></resource>
            <resource id='resource_wood'><amount max='900'/></resource>
            <shopItem id='wood_offer' type='resource'><cost><itemModifier id='resource_gem' current='-10'/></cost>
                <gain id='resource_wood' value='40'><itemModifier id='resource_wood' current='40'/></gain></shopItem>
            <shopItem id='gem_shop_item_5' type='gem'><cost sku='gems.large'/>
                <gain id='resource_gem' value='1'><itemModifier id='resource_gem' current='1'/></gain></shopItem>)"));
        ShopManager::Load();
        stage.Add("game",
                  [](Node& root)
                  {
                      root.AddChild("camera").Add<Camera>();
                      AddDialogs(root);
                  });
    }

    // What a place would do whose price can't be paid.
    void Need(int wood, std::vector<MissingItem> extra = {})
    {
        Offer(wood, std::move(extra), [this] { ++paid; });
        stage.Run(0.6);
    }

    void Offer(int wood, std::vector<MissingItem> extra, std::function<void()> then)
    {
        auto info = std::make_shared<MissingInfo>();
        info->Cost = {{.Item = Item("resource_wood"), .Required = wood}};
        info->Extra = std::move(extra);
        info->Callback = std::move(then);
        info->Calculate();
        price = info->Sum.Required;
        MissingView::Show(info);
    }

    void Tap(const char* what)
    {
        stage.Tap(*stage.Find(what));
        stage.Run(0.6);
    }

    static Data::Item* Item(const char* id) { return Collection::GetObject<Data::Item>(id); }
    static int Stock(const char* id) { return int(Item(id)->Amount->Current()); }

    Stage stage;
    int price = 0, paid = 0;
};

TEST_F(Missing, TwoQuickTapsOnThePricePayOnce)
{
    Need(40, {{.Item = Item("resource_gem"), .Required = 5}});
    ASSERT_TRUE(stage.TextOf("missing/body/foot/buy").ends_with(std::to_string(price))) << stage.TextOf("missing/body/foot/buy");
    const Node& buy = *stage.Find("missing/body/foot/buy");
    stage.Tap(buy);
    stage.Tap(buy);
    stage.Run(0.6);
    EXPECT_EQ(paid, 1);
    EXPECT_EQ(Stock("resource_wood"), 40);
    EXPECT_EQ(Stock("resource_gem"), 600 - price);
    EXPECT_FALSE(stage.Sees("missing"));
}

TEST_F(Missing, MuchIsAskedForAgainAndNoLeadsBack)
{
    Need(400);
    ASSERT_GT(price, 26);
    Tap("missing/body/foot/buy");
    EXPECT_FALSE(stage.Sees("missing"));
    Tap("confirmation/body/no");
    EXPECT_TRUE(stage.Sees("missing")) << "nothing is paid, and the offer stands";
    EXPECT_EQ(Stock("resource_gem"), 600);
    Tap("missing/body/foot/buy");
    Tap("confirmation/body/yes");
    EXPECT_EQ(paid, 1);
    EXPECT_EQ(Stock("resource_gem"), 600 - price);
    EXPECT_FALSE(stage.Sees("missing") || stage.Sees("confirmation"));
}

TEST_F(Missing, GemsAreOfferedOnlyWhereAStoreSellsThem)
{
    Need(40, {{.Item = Item("resource_gem"), .Required = 1000}});
    EXPECT_TRUE(stage.Sees("missing"));
    EXPECT_FALSE(stage.Sees("missing/body/foot/buy"));
    const auto* gems = MissingView::instance->Object->GetBelow<MissingItemView>();
    EXPECT_NEAR(gems->bar->AnchorMax().X, 600.f / float(price), 0.01f) << "as full as the stock goes";

    ShopManager::HasStore = true;
    Need(40, {{.Item = Item("resource_gem"), .Required = 1000}});
    ShopManager::HasStore = false;
    EXPECT_TRUE(stage.Sees("missing/body/foot/buy"));
}

TEST_F(Missing, FollowsWhatChangesWhileItIsOpen)
{
    bool isWanted = true;
    int gems = 700;
    auto info = MissingManager::Buy({.Item = Item("resource_gem"), .Required = gems}, false);
    info->GemsNow = [&] { return gems; };
    auto open = [&]
    {
        MissingView::Show(info);
        stage.Run(0.6);
    };
    open();
    EXPECT_THAT(stage.TextOf("missing/body/items"), testing::HasSubstr("100 short"));
    gems = 650; // the work goes on
    stage.Run(0.1);
    EXPECT_THAT(stage.TextOf("missing/body/items"), testing::HasSubstr("50 short"));
    gems = 0;
    stage.Run(0.6);
    EXPECT_FALSE(stage.Sees("missing"));

    info = std::make_shared<MissingInfo>();
    info->Cost = {{.Item = Item("resource_wood"), .Required = 40}, {.Item = Item("resource_gem"), .Required = 5}};
    info->IsWanted = [&] { return isWanted; };
    info->Calculate();
    open();
    float height = MissingView::instance->Object->Size().Y;
    Item("resource_wood")->Amount->RawCurrent = 40;
    stage.Run(0.1);
    EXPECT_LT(MissingView::instance->Object->Size().Y, height) << "one line less";
    isWanted = false;
    stage.Run(0.6);
    EXPECT_FALSE(stage.Sees("missing"));
}

TEST_F(Missing, NobodyIsAskedToPayForWhatIsWantedNoMore)
{
    bool isWanted = true;
    auto info = std::make_shared<MissingInfo>();
    info->Cost = {{.Item = Item("resource_wood"), .Required = 400}};
    info->IsWanted = [&] { return isWanted; };
    info->Calculate();
    MissingView::Show(info);
    stage.Run(0.6);
    Tap("missing/body/foot/buy");
    EXPECT_TRUE(stage.Sees("confirmation"));
    isWanted = false;
    stage.Run(1.6);
    EXPECT_FALSE(stage.Sees("confirmation") || stage.Sees("missing"));

    isWanted = true;
    MissingView::Show(info);
    stage.Run(0.6);
    Tap("missing/body/foot/buy");
    isWanted = false;
    Tap("confirmation/body/yes"); // in the same second
    EXPECT_EQ(Stock("resource_wood"), 0);
}

TEST_F(Missing, WhatWasBoughtMayLeadToTheNextOffer)
{
    Offer(40, {}, [this] { Offer(80, {}, [this] { ++paid; }); });
    stage.Run(0.6);
    Tap("missing/body/foot/buy");
    EXPECT_TRUE(stage.Sees("missing"));
    EXPECT_EQ(paid, 0);
    stage.Run(1); // to read it
    Tap("missing/body/foot/buy");
    EXPECT_EQ(paid, 1);
    EXPECT_EQ(Stock("resource_wood"), 80);
    EXPECT_FALSE(stage.Sees("missing"));
}

TEST_F(Missing, WhatTheShopDoesNotHaveIsNotOffered)
{
    auto info = std::make_shared<MissingInfo>();
    info->Cost = {{.Item = Item("food"), .Required = 5}};
    info->Calculate();
    MissingView::Show(info);
    stage.Run(0.6);
    EXPECT_FALSE(stage.Sees("missing"));
}

}
