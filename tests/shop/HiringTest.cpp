#include "support/Playing.h"

#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/core/Node.h"
#include "engine/draw/Screen.h"
#include "engine/letters/Label.h"
#include "rules/helpers/LockExtension.h"
#include "rules/shop/ShopManager.h"
#include "shop/ShopView.h"
#include "shop/tiles/EssenceShopItemView.h"
#include "ui/views/GameMember.h"

using namespace ThornwakeIsland;
using Data::Collection;

static EssenceShopItemView* TileOf(const char* item)
{
    return dynamic_cast<EssenceShopItemView*>(GameMember::Find<ShopView>()->Get(ShopManager::Get(item)));
}

// Each castaway who is paid in essence makes room for the next, just where the finger is.
TEST_F(Playing, ADoubleTapHiresOnlyOne)
{
    Start();
    AnswerStories();
    Collection::World()->UseEssence = true;
    SetStock("resource_essence", 3000);
    GameMember::Find<ShopView>()->Open(Data::ShopItemType::Person);
    stage.Run(2);
    auto tap = [](const char* item)
    {
        EssenceShopItemView* tile = TileOf(item);
        ASSERT_TRUE(tile) << item;
        tile->OnBuyClick();
    };
    tap("essence_shop_item_perfumer");
    stage.Run(0.2);
    tap("essence_shop_item_rainmaker");
    stage.Run(2);
    EXPECT_EQ(Stock("resource_essence"), 2600);

    Kill();
    Start();
    EXPECT_EQ(Stock("resource_essence"), 2600) << "who was hired stays, whatever happens then";
    EXPECT_FALSE(Logic::LockExtension::IsSealed(Collection::GetObject("person_perfumer")));
}

TEST_F(Playing, WhatSomebodyCostsInEssenceStandsOnItsBar)
{
    Engine::Screen::SetWindow({560, 960}); // the narrowest cards
    Start();
    AnswerStories();
    Collection::World()->UseEssence = true;
    SetStock("resource_essence", 3000);
    for (const char* hired : {"person_perfumer", "person_rainmaker"}) Logic::LockExtension::Unlock(Collection::GetObject(hired));
    GameMember::Find<ShopView>()->Open(Data::ShopItemType::Person);
    stage.Run(2);
    const EssenceShopItemView* dearest = TileOf("essence_shop_item_diviner");
    ASSERT_TRUE(dearest);
    EXPECT_EQ(dearest->essenceText->Plain(), "2500/2500");
    EXPECT_LT(dearest->essenceText->PreferredSize().X, dearest->essenceText->Object->Parent()->Size().X);
}
