#include "support/Playing.h"

#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/device/Clocks.h"
#include "services/outside/FolderBackend.h"
#include "services/outside/Outside.h"
#include "shop/offers/ValuePackManager.h"

#include <fmt/format.h>

using namespace ThornwakeIsland;
using namespace Engine;

namespace
{

class OfferMonth : public Playing
{
protected:
    OfferMonth()
    {
        Outside::Backend = &backend;
        stage.SetUtc(*DateTime::Of(2026, 12, 1, 12));
        EXPECT_EQ(Start(), "");
        Data::Collection::World()->UseNewBuyerPack = true;
        PlayOn(5);
    }
    ~OfferMonth() override { Outside::Reset(); }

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

private:
    FolderBackend backend;
};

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
