#include "services/analytics/common/CommonEvents.h"

#include "engine/core/Stage.h"
#include "engine/device/App.h"
#include "engine/device/Preferences.h"
#include "services/ads/InterstitialAds.h"
#include "services/ads/RewardedAds.h"
#include "services/analytics/common/CurrencyBalanceProvider.h"
#include "services/analytics/common/LevelAnalyticsProvider.h"
#include "services/outside/Quiet.h"

#include <gmock/gmock.h>

using namespace ThornwakeIsland;
using namespace Engine;
using testing::ElementsAre;

namespace
{

struct ToldEvents : NoEvents
{
    void Send(const std::string& name, const EventFields& fields) override
    {
        last = {fields.begin(), fields.end()};
        std::string line = name;
        for (const char* key : {"AdPlacement", "AdType", "AdReward", "AdRevenue", "AdsWatched", "Status", "Duration"})
            if (last.contains(key)) line += " " + last[key];
        told.push_back(line);
    }
    void TrackAd(const AdInfo& ad) override { told.push_back("paid " + ad.Placement + " " + std::to_string(int(ad.Revenue * 100))); }
    std::vector<std::string> told;
    std::map<std::string, std::string> last;
};

struct AnyAds : NoAds
{
    bool IsReady(const std::string&) const override { return true; }
    void Happen(AdStep step, double revenue = 0)
    {
        OnStep.Raise(step, {.Placement = "Story", .Network = "", .Unit = "unit", .Format = "", .Revenue = revenue});
    }
};

class ServiceEvents : public testing::Test
{
protected:
    ServiceEvents()
    {
        Outside::Events = &events;
        Outside::Ads = &ads;
        Begin();
    }
    ~ServiceEvents() override { Outside::Reset(); }

    void Begin()
    {
        events.told.clear();
        node = &stage.Add("services", [](Node& node) { node.Add<EventSender>(); });
    }

    ToldEvents events;
    AnyAds ads;
    Stage stage;
    Node* node = nullptr;
};

}

TEST_F(ServiceEvents, TellOfAdvertisements)
{
    using enum AdStep;
    auto& rewarded = node->Add<RewardedAds>();
    rewarded.InitializeRewardedAds("unit");
    rewarded.TryShowRewardedAd("Story", "Bottle");
    ads.Happen(RewardReceived, 0.5);
    rewarded.TryShowRewardedAd("Story", "Bottle");
    ads.Happen(RewardReceived);
    rewarded.TryShowRewardedAd("Story", "Bottle");
    ads.Happen(Hidden);
    EXPECT_THAT(events.told,
                ElementsAre("Initialization 0", "AdsStarted Story Rewarded 0", "AdsCompleted Story Rewarded Bottle 0.5 1",
                            "AdsStarted Story Rewarded 1", "AdsCompleted Story Rewarded Bottle 0 1", "AdsStarted Story Rewarded 1"));

    stage.Restart();
    Begin();
    auto& between = node->Add<InterstitialAds>();
    between.InitializeRewardedAds("unit");
    between.TryShowInterstitialAd("Story", "Nothing");
    ads.Happen(Displayed);
    ads.Happen(Hidden);
    EXPECT_THAT(events.told,
                ElementsAre("Initialization 1", "AdsStarted Story Interstitial 1", "AdsCompleted Story Interstitial Nothing 0 1"))
        << "it counts when it is seen";
}

TEST_F(ServiceEvents, KnowThePlayerSinceTheFirstStart)
{
    stage.SetUtc(*DateTime::Of(2026, 3, 1, 20));
    CommonEvents::Tutorial::Started(1, "beach");
    std::string player = events.last["UserID"], run = events.last["SessionID"];
    stage.Run(5);
    stage.Pause(true);

    stage.Restart();
    Begin();
    stage.SetUtc(*DateTime::Of(2026, 3, 4, 19));
    stage.Run(2);
    CommonEvents::Tutorial::Started(1, "beach");
    stage.Run(3);
    CommonEvents::Tutorial::Completed(1, "beach");
    auto& said = events.last;
    EXPECT_EQ(said["UserID"], player);
    EXPECT_EQ(said["SessionCount"], "2");
    EXPECT_EQ(said["DaysRetained"], "2");
    EXPECT_EQ(said["FirstInstallDate"], "2026-03-01");
    EXPECT_EQ(said["FirstInstallVersion"], App::Version());
    EXPECT_NEAR(std::stof(said["SessionTime"]), 3, 0.1);
    EXPECT_NEAR(std::stof(said["UserPlaytime"]), 8, 0.1);
    EXPECT_EQ(Preferences::GetString("FirstInstallVersion_key"), "2026-03-01 20:00:00") << "as it is on devices";
}

TEST_F(ServiceEvents, SayWhatTheProvidersKnow)
{
    CommonEvents::LevelEvents::OnLevelFinished(3, true, "reef");
    EXPECT_EQ(events.told.back(), "LevelFinished 0 Win 0");
    node->Add<LevelAnalyticsProvider>();
    CommonEvents::LevelEvents::OnLevelStarted(3, "reef");
    stage.Run(2);
    node->Get<CurrencyBalanceProvider>()->Set("old gems!", "7");
    CommonEvents::LevelEvents::OnLevelFinished(3, true, "reef");
    EXPECT_NEAR(std::stof(events.last["Duration"]), 2, 0.1);
    EXPECT_EQ(events.last["LevelCount"], "1");
    EXPECT_EQ(events.last["CurrencyBalance_old_gems_"], "7");
    EXPECT_EQ(Preferences::GetString("CurrencyBalance_key"), R"({"keys":["old gems!"],"values":["7"]})");
    EXPECT_EQ(AnalyticsEvent::Sanitize("café 9"), "caf__9");
    EXPECT_EQ(AnalyticsEvent("Found").Add("a stamp", true).Add("worth", 3).ToString(),
              "#ByteBrewEvent# Found\nkey: a_stamp, value: True\nkey: worth, value: 3");
    ReportImpression({.Placement = "Story", .Network = "", .Unit = "", .Format = "", .Revenue = 0.25});
    EXPECT_EQ(events.told.back(), "paid Story 25");
}
