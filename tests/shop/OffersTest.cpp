#include "support/Playing.h"

#include "content/reading/Json.h"
#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/device/Clocks.h"
#include "engine/draw/Image.h"
#include "engine/draw/RawImage.h"
#include "services/outside/FolderBackend.h"
#include "services/outside/Outside.h"
#include "shop/offers/DailyRewardItemView.h"
#include "shop/offers/GemOfferItemView.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/PackItemView.h"
#include "shop/offers/StandardOfferItemView.h"
#include "shop/offers/ValueOfferView.h"
#include "shop/offers/ValuePackButton.h"
#include "shop/offers/ValuePackManager.h"
#include "shop/store/BillingManager.h"
#include "shop/store/Store.h"
#include "shop/store/StoreGifts.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/stats/TimeStatView.h"

#include <fmt/format.h>
#include <set>

using namespace ThornwakeIsland;
using namespace Engine;

namespace
{

// Has everything but one thing, for money.
struct MoneyStore : Store
{
    std::string Lacks;
    StoreProduct Any{.Id = "any", .Price = "4.99", .Currency = "EUR"};

    void Connect(const IAPCatalog&) override {}
    const StoreProduct* Product(const std::string& sku) const override { return sku == Lacks ? nullptr : &Any; }
    void FetchOrders() override {}
    void Purchase(const StoreProduct&) override {}
    void Confirm(const StoreOrder&) override {}
};

class OfferMonth : public Playing
{
protected:
    OfferMonth()
    {
        Outside::Backend = &backend;
        BillingManager::Store = &store;
        stage.SetUtc(*DateTime::Of(2026, 12, 1, 12));
        EXPECT_EQ(Start(), "");
        Data::Collection::World()->UseNewBuyerPack = true;
        PlayOn(5);
    }
    ~OfferMonth() override
    {
        Outside::Reset();
        BillingManager::Store = nullptr;
    }

    void PlayOn(int seconds)
    {
        for (int quarters = 0; quarters < 4 * seconds; ++quarters) stage.Step(0.25);
    }

    // Offers, and the parcel that is then opened: "vp_1 day 2".
    static std::string Look()
    {
        const Offers& offers = ValuePackManager::instance->Current();
        EXPECT_TRUE(offers.Daily && offers.Gems);
        std::string standard = offers.Standard ? offers.Standard->settings.name : "nobody";
        return fmt::format("{} day {}", standard, offers.Reward->Collect() ? offers.Reward->State().days : 0);
    }

    MoneyStore store;

private:
    FolderBackend backend;
};

}

// A star as wide as its line, of which both sides are missing alike.
TEST(PackItemView, CutsItsStarWhereItIsNarrow)
{
    Stage stage;
    Rect whole;
    for (float width : {100.f, 40.f})
    {
        RawImage* star = nullptr;
        stage.Add("line",
                  [&](Node& line)
                  {
                      line.SetSize({width, 80});
                      star = line.Add<PackItemView>().star = &line.AddChild("star").Add<RawImage>();
                  });
        stage.Run(0.1);
        if (width == 100) whole = star->UvRect;
        const float part = width == 100 ? 1 : 40 / 59.f;
        EXPECT_EQ(star->Object->Size().X, width == 100 ? 59 : 40);
        EXPECT_NEAR(star->UvRect.Width, whole.Width * part, 1e-6);
        EXPECT_NEAR(star->UvRect.Center().X, whole.Center().X, 1e-6);
    }
}

// The program runs all the time, and nobody touches it but to open the parcel.
TEST_F(OfferMonth, BringsSomethingNewEveryDay)
{
    constexpr const char* LineUp[] = {"vp_hero_man", "vp_1", "vp_hero_woman", "vp_8", "vp_2",  "vp_3",
                                      "vp_4",        "vp_5", "vp_6",          "vp_7", "nobody"};
    DateTime noon = Clocks::UtcNow();
    for (int day = 0; day < 30; ++day)
    {
        stage.SetUtc(noon + TimeSpan::FromDays(day));
        PlayOn(65); // somebody asks for the new day once a minute
        EXPECT_EQ(Look(), fmt::format("{} day {}", LineUp[day % 11], day + 1));
    }
}

TEST_F(OfferMonth, SavesNothingWhileNothingIsBought)
{
    PlayOn(60);
    std::vector<std::string> before = Saves();
    PlayOn(3600);
    EXPECT_EQ(Saves(), before);
}

// Nobody has seen what takes the place of an offer when the window closes for who comes ashore.
TEST_F(OfferMonth, RingsForWhatFollowsABoughtOffer)
{
    ValuePackManager& manager = *ValuePackManager::instance;
    manager.Current().Reward->Collect();
    manager.ShowOfferView();
    PlayOn(2);
    EXPECT_EQ(stage.TextOf("offers button/badge"), "");
    manager.GetValuePackBySku("valuepack.hero.man")->UseType = ValuePackUseType::BUY_FROM_STANDARD_OFFER_VIEW;
    ASSERT_TRUE(manager.OnPurchase("valuepack.hero.man"));
    PlayOn(10);
    EXPECT_EQ(stage.TextOf("offers button/badge"), "1");
}

TEST_F(OfferMonth, HasOnlyItsBellForWhoeverHasJustLooked)
{
    AnswerStories();
    auto signs = [this](int seconds)
    {
        std::set<std::string> seen;
        for (; seconds > 0; --seconds)
        {
            PlayOn(1);
            seen.insert(ValuePackButton::instance->sign->Picture->Name);
        }
        return seen;
    };
    ValuePackManager::instance->ShowOfferView();
    PlayOn(4);
    EXPECT_EQ(signs(6).size(), 1u);
    GameNavigation::Back();
    PlayOn(65);
    EXPECT_EQ(signs(9).size(), 3u);
}

TEST_F(OfferMonth, RemembersThePackThatAGiftNames)
{
    constexpr const char* Key = "vp_9_weakIsBought"; // it is never offered
    EXPECT_FALSE(Data::Collection::TryGetInt(Key));
    StoreGifts().front().Run(Data::Json::Read(R"({"sku": "gems.first", "vp": "vp_9_weak"})"), {});
    EXPECT_EQ(Data::Collection::TryGetInt(Key), 0);
}

TEST_F(OfferMonth, HasNoGemsWhenTheStoreLacksSomeOfThem)
{
    ValuePackManager& manager = *ValuePackManager::instance;
    ASSERT_TRUE(manager.Current().Gems);
    store.Lacks = manager.Current().Gems->GemItems().back().sku;
    manager.UpdateContent();
    EXPECT_FALSE(manager.Current().Gems);
}

TEST_F(OfferMonth, OpensAPackOnceADayWhereThatIsWanted)
{
    AnswerStories();
    ValuePackManager& manager = *ValuePackManager::instance;
    manager.shouldAutoShowPack = true;
    manager.ShowOfferView();
    PlayOn(65);
    EXPECT_FALSE(stage.Sees("luggage")) << "the player reads something else";
    GameNavigation::Back();
    PlayOn(65);
    EXPECT_TRUE(stage.Sees("luggage"));
    GameNavigation::Back();
    PlayOn(65);
    EXPECT_FALSE(stage.Sees("luggage"));
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromDays(1));
    PlayOn(65);
    EXPECT_TRUE(stage.Sees("luggage"));
}

TEST_F(OfferMonth, AsksPlayersToGoOnlineInPlaceOfTimesAndPrices)
{
    AnswerStories();
    ValuePackManager::instance->ShowOfferView();
    for (bool isOnline : {true, false, true})
    {
        stage.SetNetwork(isOnline ? Network::Local : Network::None);
        PlayOn(10);
        const ValueOfferView& view = *ValueOfferView::instance;
        const auto &newcomer = *view.standardView, &post = *view.dailyPackView;
        const auto& gems = *view.gemView;
        const Node* gemKey = gems.itemContainer->GetBelow<OfferBuyButtonView>()->Object;
        using Nodes = std::initializer_list<const Node*>;
        for (const Node* shown : Nodes{view.dailyRewardView->closed, newcomer.buyButton->Object, post.buyButton->Object, gemKey,
                                       newcomer.timerView->Object, post.timerView->Object, gems.timerView->Object})
            EXPECT_EQ(shown->IsShown(), isOnline) << shown->Name;
        for (const Node* hint : Nodes{view.dailyRewardView->goOnline, newcomer.goOnline, post.goOnline, gems.goOnline})
            EXPECT_EQ(hint->IsShown(), !isOnline);
    }
}
