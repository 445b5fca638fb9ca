/*
 * Drives the ads through a scripted network and checks what the player is told and when another ad
 * is asked for. Tests raise the steps by hand with Happen(), the ads on the stage react, and the
 * callback given to Show() notes the outcome in told. Retries depend on time, so those tests also
 * run the stage.
 */
#include "services/ads/RewardedAds.h"
#include "engine/core/Stage.h"
#include "services/ads/InterstitialAds.h"
#include "services/ads/RewardedVideo.h"
#include "services/outside/Quiet.h"

#include <gmock/gmock.h>

using namespace ThornwakeIsland;
using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{

// Does what the test tells it to.
class ScriptedAds : public NoAds
{
public:
    int Loads = 0;
    bool Ready = true;

    void Load(AdType, const std::string&) override { ++Loads; }
    bool IsReady(const std::string&) const override { return Ready; }
    void Happen(AdStep step, const std::string& placement = "Story", double revenue = 0)
    {
        OnStep.Raise(step, {.Placement = placement, .Network = "", .Unit = "unit", .Format = "", .Revenue = revenue});
    }
};

class WatchedAds : public testing::Test
{
protected:
    WatchedAds()
    {
        // The network has to be in place before the ads are added, as they ask it for their first
        // ad while starting; the retry test counts that load.
        Outside::Ads = &network;
        stage.Add("ads", [](Node& node) { node.Add<RewardedAds>().InitializeRewardedAds("unit"); });
        stage.Run(0.1);
    }
    ~WatchedAds() override { Outside::Reset(); }

    // Shows one to that player, who notes how it went.
    bool Show(const std::string& player)
    {
        return RewardedVideo::Show(
            "Story", "Reward",
            {&stageOwner, [this, player](bool isWatched) { told.push_back(player + (isWatched ? " watched" : " failed")); }});
    }

    // Declared before the stage and so destroyed after it, which keeps the network alive as long
    // as the nodes that use it.
    ScriptedAds network;
    Stage stage;
    Trackable stageOwner;
    std::vector<std::string> told;
};

}

TEST_F(WatchedAds, AnswerOnceWhoeverBeganThem)
{
    struct Case
    {
        const char* What;
        std::vector<AdStep> Steps;
        const char* Placement;
        std::vector<std::string> Told;
        int Loads;
    };
    using enum AdStep;
    for (const Case& c : {
             // The first reward uses up the callback, so a second one adds no answer. An ad closed
             // without a reward gives none at all, and a reward for another placement counts as
             // failed. Each case ends in exactly one new load, whether the ad was hidden or
             // couldn't be shown.
             Case{"watched", {Displayed, RewardReceived, Hidden}, "Story", {"al watched"}, 1},
             Case{"rewarded twice", {RewardReceived, RewardReceived, Hidden}, "Story", {"al watched"}, 1},
             Case{"closed early", {Displayed, Clicked, Hidden}, "Story", {}, 1},
             Case{"can't be shown", {DisplayFailed}, "Story", {"al failed"}, 1},
             Case{"the reward of another place", {RewardReceived, Hidden}, "Shop", {"al failed"}, 1},
         })
    {
        told.clear();
        network.Loads = 0;
        EXPECT_TRUE(Show("al"));
        for (AdStep step : c.Steps) network.Happen(step, c.Placement);
        EXPECT_EQ(told, c.Told) << c.What;
        EXPECT_EQ(network.Loads, c.Loads) << c.What;
    }
    // Al's ad closes without an answer, so his callback is still unused when bo's ad begins. The
    // reward must reach bo alone.
    Show("al");
    network.Happen(AdStep::Hidden);
    told.clear();
    Show("bo");
    network.Happen(AdStep::RewardReceived);
    EXPECT_THAT(told, ElementsAre("bo watched")) << "one ad, one reward";
    network.Ready = false;
    EXPECT_FALSE(Show("al"));
}

TEST_F(WatchedAds, MayBeFollowedByAnotherAtOnce)
{
    // The callback starts the next ad while the first reward is still being handled. Bo's callback
    // must not be answered by that same reward, nor be lost when al's is cleared away.
    RewardedVideo::Show("Story", "Reward", {&stageOwner, [this](bool) { Show("bo"); }});
    network.Happen(AdStep::RewardReceived);
    EXPECT_THAT(told, IsEmpty());
    network.Happen(AdStep::RewardReceived);
    EXPECT_THAT(told, ElementsAre("bo watched"));
}

TEST_F(WatchedAds, AreAskedForAgainAfterLongerAndLongerPauses)
{
    EXPECT_EQ(network.Loads, 1);
    // The pause doubles with each failure and stays at 64 from the sixth on. Each round checks
    // just before and just after it: for 8, nothing at 7.9 seconds and one load by 8.1.
    for (int seconds : {2, 4, 8, 16, 32, 64, 64})
    {
        network.Happen(AdStep::LoadFailed);
        int before = network.Loads;
        stage.Run(seconds - 0.1);
        EXPECT_EQ(network.Loads, before) << seconds;
        stage.Run(0.2);
        EXPECT_EQ(network.Loads, before + 1) << seconds;
    }
    network.Happen(AdStep::Loaded);
    // A loaded ad sets the count back to 0, while the message still tells of the 7 failures before
    // it.
    EXPECT_EQ(RewardedAds::instance->ToString(), "ads ready: True\nretry attempt: 0\nadInfo: placement:Story, networkName:\n"
                                                 "message: Loaded Rewarded Ad - retry attempt:7");
    network.Happen(AdStep::LoadFailed);
    int before = network.Loads;
    // The pause is back to 2 seconds. Had the count gone on, nothing would have been loaded this
    // soon.
    stage.Run(2.1);
    EXPECT_EQ(network.Loads, before + 1);
}

TEST_F(WatchedAds, AreNotAllThatThereIs)
{
    std::vector<AdState> ends;
    // Shares the node and the network with the rewarded ads, so the same steps reach both. Here
    // Hidden alone completes the ad, with no reward needed.
    InterstitialAds& between = stage.Find("ads")->Add<InterstitialAds>();
    between.InitializeRewardedAds("unit");
    between.OnAdCompleted.Add(&stageOwner, [&](const AdEvent& ad) { ends.push_back(ad.State); });
    EXPECT_TRUE(between.TryShowInterstitialAd("Story", "Nothing"));
    network.Happen(AdStep::Displayed);
    EXPECT_THAT(ends, IsEmpty());
    network.Happen(AdStep::Hidden);
    EXPECT_THAT(ends, ElementsAre(AdState::Completed)) << "closing one is all that players can do with it";
}
