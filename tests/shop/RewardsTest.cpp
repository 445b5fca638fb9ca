#include "support/Playing.h"

#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Bird.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/device/Clocks.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/managers/LaborManager.h"
#include "rules/shop/DailyPack.h"
#include "rules/shop/DailyRewardContent.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "shop/offers/DailyRewardView.h"
#include "shop/offers/ValuePackDailyData.h"
#include "shop/packs/CardPackView.h"
#include "shop/rewards/ParadropData.h"
#include "shop/rewards/RewardData.h"
#include "shop/rewards/RewardView.h"
#include "ui/game/Game.h"

#include <fmt/format.h>

using namespace ThornwakeIsland;
using Data::Collection;

class Rewards : public Playing
{
protected:
    Rewards()
    {
        EXPECT_EQ(Start(), "");
        AnswerStories();
    }

    static std::string Crate(const std::string& type, const std::string& id, const std::string& amount)
    {
        return fmt::format(R"({{"paradrop":{{"type":"{}","data":{{"id":"{}",{}}}}}}})", type, id, amount);
    }

    // What comes out of such a crate: "3 pearls", "150 resource_food", or nothing.
    static std::string Open(const std::string& gift)
    {
        std::optional<ParadropData> crate = ParadropData::Parse(gift);
        if (!crate) return "nothing";
        const char* kinds[] = {"", "potions", "pearls"};
        return fmt::format("{} {}", crate->count, crate->type == ParadropType::Resource ? crate->item : kinds[int(crate->type)]);
    }

    // Saves, and comes back after the program was killed.
    void KillAfterSaving()
    {
        Game::ScheduleAutoSave();
        stage.Run(20);
        Kill();
        EXPECT_EQ(Start(), "");
    }

    static size_t Birds() { return Collection::GetGroup<Data::Bird>("person").size(); }
};

TEST_F(Rewards, AreWhatTheCrateSaysWithinReason)
{
    Data::World& world = *Collection::World();
    world.UseHeal = world.UsePearls = true;
    const std::string three = R"("count":{"min":3,"max":3})";
    EXPECT_EQ(Open(Crate("potion", "potion", three)), "3 potions");
    EXPECT_EQ(Open(Crate("PEARL", "pearl", R"("count":{"min":2,"max":2,"skill":"fight"})")), "2 pearls");
    EXPECT_EQ(Open(Crate("resource", "resource_gem", R"("current":{"min":12,"max":12})")), "12 resource_gem");
    EXPECT_EQ(Open(Crate("potion", "potion", R"("count":{"min":1000000,"max":2000000})")), "1000 potions");
    EXPECT_EQ(Open(Crate("potion", "potion", R"("count":{"min":4,"max":1})")), "4 potions") << "the upper end is below the lower one";

    for (const std::string& nonsense :
         {std::string("{"), Crate("cheese", "potion", three), Crate("resource", "resource_wood", three), Crate("pearl", "", three),
          Crate("pearl", "pearl", R"("count":{"min":1,"max":1,"skill":"Consume"})"), Crate("potion", "potion", R"("count":{"min":-5})")})
        EXPECT_EQ(Open(nonsense), "nothing") << nonsense;

    world.UsePearls = false;
    EXPECT_EQ(Open(Crate("pearl", "pearl", three)), "10 resource_gem") << "nobody knows yet what pearls are good for";

    const std::string half = Crate("resource", "resource_random", R"("percentMax":{"min":50,"max":50})");
    auto* food = Collection::GetObject<Data::Resource>("resource_food");
    food->Amount->RawCurrent = 0;
    EXPECT_EQ(Open(half), fmt::format("{:.0f} resource_food", food->Amount->Max / 2));
    food->Amount->RawCurrent = food->Amount->Max - 1;
    EXPECT_EQ(Open(half), "10 resource_gem") << "there is no room for more food";
}

TEST_F(Rewards, WaitInTheirCrateUntilSomebodyTakesThem)
{
    auto bring = [](int gems)
    { RewardView::Paradrop(Crate("resource", "resource_gem", fmt::format(R"("current":{{"min":{0},"max":{0}}})", gems))); };
    const int before = Stock("resource_gem");
    bring(5);
    stage.Run(1);
    bring(7);
    EXPECT_EQ(Stock("resource_gem"), before + 5) << "the second crate never takes the place of the first";

    KillAfterSaving();
    EXPECT_TRUE(stage.RunUntil([] { return RewardView::instance->IsVisible(); }, 2));
    stage.Run(1);
    EXPECT_EQ(Stock("resource_gem"), before + 5);
    stage.Tap(*stage.Find("crate/body/claim"));
    stage.Run(1);
    EXPECT_EQ(Stock("resource_gem"), before + 12);

    KillAfterSaving();
    stage.Run(2);
    EXPECT_FALSE(RewardView::instance->IsVisible());
    EXPECT_EQ(Stock("resource_gem"), before + 12);
}

TEST_F(Rewards, ComeAfterWhatWasMadeMeanwhile)
{
    auto* rack = Collection::GetObject<Data::Labor>("labor_food_1");
    Logic::LocationExtension::Unlock(rack);
    Logic::LaborManager::Prepare();
    Logic::Work::Add(rack, Collection::GetObject<Data::Person>("person_adam"));
    SetStock("resource_food", 0);
    RewardView::Paradrop(Crate("resource", "resource_gem", R"("current":{"min":5,"max":5})"));
    Game::ScheduleAutoSave();
    stage.Run(20);
    Kill();
    stage.SetUtc(Engine::Clocks::UtcNow() + TimeSpan::FromHours(1));
    EXPECT_EQ(Start(), "");
    stage.Run(2);
    EXPECT_TRUE(stage.Sees("labor tracker"));
    EXPECT_FALSE(stage.Sees("crate"));
    stage.Tap(*stage.Find("labor tracker/body/ok"));
    stage.Run(1.5);
    EXPECT_TRUE(stage.Sees("crate"));
}

// 25 stamps were paid for it, and the gems among the others wouldn't be noticed.
TEST_F(Rewards, InTheDailyPostSayWhatFoundNoRoom)
{
    DailyPackData pack;
    pack.Generate(100, DailyPackData::Small);
    pack.SaveCurrent();
    SetStock(pack.resourceOneId, Collection::GetObject<Data::Resource>(pack.resourceOneId)->Amount->Max);
    SetStock(pack.resourceTwoId, 0);
    ValuePackDailyData post;
    post.OnPurchase(post.SkuList().front());
    stage.Run(1);
    const std::string told = stage.TextOf("toasts/ToastItem");
    EXPECT_NE(told.find(fmt::format("no room for {} ", pack.resourceOneAmount)), told.npos) << told;
    EXPECT_EQ(told.find(fmt::format("no room for {} ", pack.resourceTwoAmount)), told.npos) << told;
}

TEST_F(Rewards, ComeLessAndLessOften)
{
    auto wait = [](float seconds) { Data::Hourglass::AddOffset(Engine::TimeSpan::FromSeconds(seconds)); };
    for (float delay : {15, 30, 60, 120, 240, 240})
    {
        RewardData data = RewardData::Load();
        data.TryToReset();
        EXPECT_TRUE(data.CanShowAd());
        data.NextDelay();
        EXPECT_EQ(RewardData::Load().Delay, delay);
        wait(delay - 1);
        EXPECT_FALSE(RewardData::Load().CanShowAd()) << delay;
        wait(1.1f);
    }
    wait(-3600 * 24 * 365);
    EXPECT_FALSE(RewardData::Load().CanShowAd());
    wait(241);
    EXPECT_TRUE(RewardData::Load().CanShowAd()) << "one wrong date doesn't count for a year";
}

TEST_F(Rewards, OfACardPackAreThereBeforeTheShow)
{
    SetStock("resource_gem", 1300);
    CardPackView& view = *CardPackView::instance;
    view.Show();
    stage.Run(1);
    Engine::Random::Shared().Feed({0.1f, 0.9f, 0, 0.1f, 0.9f, 0.3f, 0.1f, 0.9f, 0.9f});
    view.OnBuyClick();
    view.OnBuyClick(); // the other half of a double tap
    const int paid = 1300 - Stock("resource_gem");
    EXPECT_GT(paid, 0);
    EXPECT_LT(paid, 650);
    EXPECT_EQ(Birds(), 3u);
    view.Hide();
    EXPECT_TRUE(view.IsVisible()) << "not in the middle of it";

    stage.Run(1);
    Kill(); // to draw again?
    EXPECT_EQ(Start(), "");
    EXPECT_EQ(Stock("resource_gem"), 1300 - paid);
    EXPECT_EQ(Birds(), 3u);
}

TEST_F(Rewards, OfAParcelAreDrawnOnceWhenItIsOpened)
{
    DailyRewardView& view = *DailyRewardView::instance;
    view.Reward = [](DailyRewardType type)
    {
        Data::ItemModifier gems;
        gems.Item = Collection::GetObject<Data::Item>("resource_gem");
        gems.Current = type == DailyRewardType::Epic ? 20 : 5;
        return gems;
    };
    const int before = Stock("resource_gem");
    view.Show(7, DailyRewardType::Epic, DailyRewardType::Common);
    stage.Run(1);
    EXPECT_EQ(Stock("resource_gem"), before);
    stage.Tap(*stage.Find("daily parcel/body/open"));
    view.OnCollect(); // the other half of a double tap
    EXPECT_EQ(Stock("resource_gem"), before + 20);
    stage.Run(1);
    EXPECT_TRUE(view.IsVisible());
    stage.Run(2);
    EXPECT_FALSE(view.IsVisible()) << "it closes by itself";
}
