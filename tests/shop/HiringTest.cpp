#include "support/Playing.h"

#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "rules/helpers/LockExtension.h"
#include "rules/shop/ShopManager.h"
#include "shop/ShopView.h"
#include "shop/tiles/EssenceShopItemView.h"
#include "ui/views/GameMember.h"

using namespace ThornwakeIsland;
using Data::Collection;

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
        auto* tile = dynamic_cast<EssenceShopItemView*>(GameMember::Find<ShopView>()->Get(ShopManager::Get(item)));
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
