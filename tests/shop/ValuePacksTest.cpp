#include "shop/offers/ValuePacks.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/shop/ShopManager.h"
#include "shop/offers/ValuePackDailyData.h"
#include "shop/offers/ValuePackGemData.h"
#include "support/Island.h"

#include <gmock/gmock.h>
#include <set>

namespace ThornwakeIsland
{

using Data::Collection;

// The packs, on the island that ships.
class ValuePacks : public Island
{
protected:
    ValuePacks()
    {
        Start(Shipped());
        Collection::AddIcons();
        ShopManager::Load();
    }

    static int Gems() { return Logic::ItemExtension::Available(Collection::GetObject<Data::Item>(ResourceId::GEM)); }
    static bool IsOpen(const char* id) { return Collection::GetObject(id) && !Logic::LockExtension::IsLocked(Collection::GetObject(id)); }

    static void FillStores(float part)
    {
        for (Data::Resource* resource : Collection::GetGroup<Data::Resource>("resource"))
            if (resource->Id != ResourceId::GEM) resource->Amount->RawCurrent = part * resource->Amount->Max;
    }

    static DailyRewardData Day(int number)
    {
        DailyRewardData day;
        day.timestamp = number;
        day.start = number * 86'400'000.0;
        return day;
    }

private:
    Engine::Stage stage; // they are heard
};

TEST_F(ValuePacks, GiveAllThatTheyShow)
{
    struct Case
    {
        const char* Name;
        std::vector<const char*> Opens;
        int Gems = 0;
        size_t Goods = 2; // in the window
    };
    std::vector<std::unique_ptr<LuggagePack>> packs = MakeValuePacks();
    for (const Case& c : {
             Case{"vp_hero_man", {"person_he_hero"}, 0, 1},
             Case{"vp_1", {"person_doctor"}, 1400},
             Case{"vp_hero_woman", {"person_she_hero", "labor_gem_1"}, 0, 1},
             Case{"vp_8", {"person_hypnotist"}, 600},
             Case{"vp_2", {"person_milliner", "forage_grand", "forage_hatpin"}},
             Case{"vp_3", {"person_angler", "forage_flies", "forage_landing_net"}},
             Case{"vp_4", {"person_digger", "forage_trowel", "forage_brush"}},
             Case{"vp_5", {"person_conductor", "forage_punch", "labor_mech_7"}},
             Case{"vp_6", {"labor_mech_2", "forage_wig", "forage_glove"}},
             Case{"vp_7", {}, 6200, 1},
             Case{"vp_1_weak", {}, 700},
             Case{"vp_9", {}, 1400},
             Case{"vp_9_weak", {}, 700},
         })
    {
        auto found = std::ranges::find_if(packs, [&](const auto& pack) { return pack->settings.name == c.Name; });
        ASSERT_NE(found, packs.end()) << c.Name;
        LuggagePack& pack = **found;
        for (const char* id : c.Opens) EXPECT_FALSE(IsOpen(id)) << id;
        EXPECT_EQ(pack.PackItems().size(), c.Goods) << c.Name;
        for (const PackItemData& item : pack.PackItems()) EXPECT_TRUE(Collection::GetIcon(item.iconId)) << c.Name << " " << item.title;

        int before = Gems();
        pack.OnPurchase(pack.SkuList().back());
        for (const char* id : c.Opens) EXPECT_TRUE(IsOpen(id)) << id;
        EXPECT_EQ(Gems() - before, c.Gems) << c.Name;
        pack.settings.ReadSettings();
        EXPECT_TRUE(pack.settings.isBought) << c.Name;
    }
    EXPECT_EQ(Collection::World()->PermanentTimerReduction->Percent, 0.5);

    std::string words;
    for (const auto& pack : packs)
        for (const PackItemData& item : pack->PackItems()) words += item.title;
    EXPECT_THAT(words, testing::HasSubstr("Nine inches, and quite clear about it.")) << "what there is to say of the hatpin";
}

TEST_F(ValuePacks, OfYesterdayHoldWhatWasPaidFor)
{
    ValuePackDailyData post;
    post.SetData(Day(100));
    std::string sku = post.Sku();
    int day = 100;
    while (post.Sku() == sku) post.SetData(Day(++day));

    DailyPackData today = DailyPackData::LoadCurrent(), paid = today;
    std::vector<std::string> sizes = post.SkuList();
    paid.Generate(day, int(std::ranges::find(sizes, sku) - sizes.begin()));
    FillStores(0);
    int before = Gems();
    post.OnPurchase(sku);
    EXPECT_EQ(Gems() - before, paid.gemAmount);
    EXPECT_FALSE(post.IsBought()) << "today's is still to be had";

    FillStores(0);
    before = Gems();
    post.OnPurchase(post.Sku());
    EXPECT_EQ(Gems() - before, today.gemAmount);
    EXPECT_TRUE(post.IsBought());
    post.SetData(Day(day));
    EXPECT_TRUE(post.IsBought());
    post.SetData(Day(day + 1));
    EXPECT_FALSE(post.IsBought());
}

TEST_F(ValuePacks, BringThePearlsAndPotionsThatWerePaidFor)
{
    Play("<world usePearls='true' useHeal='true'/>");
    std::set<int> kinds;
    for (int day = 100; day < 110; ++day)
    {
        ValuePackDailyData post;
        post.SetData(Day(day));
        const DailyPackData pack = DailyPackData::LoadCurrent();
        const size_t before = Collection::GetGroup<Data::Buff>("buff").size();
        post.OnPurchase(post.Sku());
        EXPECT_EQ(Collection::GetGroup<Data::Buff>("buff").size(), before + size_t(pack.itemAmount)) << "day " << day;
        kinds.insert(pack.itemType);
    }
    EXPECT_EQ(kinds, (std::set<int>{DailyPackData::Pearls, DailyPackData::Potions}));
}

// Where today's post isn't endless.
TEST_F(ValuePacks, GrowUntilTheLargestIsTaken)
{
    ValuePackDailyData post;
    post.isEndless = false;
    post.SetData(Day(100));
    post.SetData(Day(101));
    for (const std::string& size : post.SkuList())
    {
        EXPECT_EQ(post.Sku(), size) << "nothing was taken on the first day";
        EXPECT_FALSE(post.IsBought());
        post.OnPurchase(size);
        post.SetData(Day(101));
    }
    EXPECT_TRUE(post.IsBought());
    post.SetData(Day(102));
    EXPECT_TRUE(post.IsBought()) << "nothing is larger";
}

TEST_F(ValuePacks, BringGemsForWhatFindsNoRoom)
{
    ValuePackDailyData post;
    post.SetData(Day(100));
    DailyPackData pack = DailyPackData::LoadCurrent();
    auto worth = [](const std::string& id, int amount)
    { return -int(ShopManager::CalculateCost(float(amount), Collection::GetObject<Data::Resource>(id))); };
    FillStores(1);
    int before = Gems();
    post.OnPurchase(post.Sku());
    EXPECT_EQ(Gems() - before,
              pack.gemAmount + worth(pack.resourceOneId, pack.resourceOneAmount) + worth(pack.resourceTwoId, pack.resourceTwoAmount));
}

TEST_F(ValuePacks, OfGemsMakeRoomForOthers)
{
    ValuePackGemData gems;
    gems.SetData(Day(99));
    EXPECT_EQ(gems.GemItems().front().gems, 1400);
    int before = Gems();
    gems.OnPurchase("gempack.small.2");
    EXPECT_EQ(Gems() - before, 2500);
    EXPECT_EQ(gems.GemItems().front().gems, 6200);
    gems.SetData(Day(100));
    EXPECT_EQ(gems.GemItems().front().gems, 15000);
    gems.OnPurchase("gempack.small.2");
    EXPECT_EQ(gems.GemItems().front().gems, 1400);
}

}
