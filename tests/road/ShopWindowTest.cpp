#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/wants/WantManager.h"
#include "support/Storytellers.h"

namespace ThornwakeIsland
{

using Data::Collection;

// The clockwork horse can be worked with once it has left the window.
class ShopWindow : public Storytellers
{
protected:
    static bool IsInTheWindow() { return Logic::LockExtension::IsLocked(Collection::GetObject("labor_mech_8")); }
};

TEST_F(ShopWindow, HasTheHorseForADayAfterTheFirstCustomer)
{
    Reopen({});
    Play("<unlock><one id='person_maud'/><one id='labor_food_1'/><one id='explore_shop'/></unlock>");
    Order("maud>labor_food_1");
    Restart(TimeSpan::FromDays(3)); // on their way there
    auto* shop = Collection::GetObject<Data::Explore>("explore_shop");
    Logic::ItemExtension::ChangeToFull(shop->Discover->Amount);
    Logic::WantManager::TriggerWants(shop, shop);
    PlayFor(5);
    EXPECT_TRUE(IsInTheWindow());
    Restart(TimeSpan::FromHours(24));
    PlayFor(5);
    EXPECT_FALSE(IsInTheWindow());
}

}
