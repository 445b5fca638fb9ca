#include "support/Playing.h"

#include "content/store/Collection.h"
#include "engine/device/Clocks.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "services/ads/AdsManager.h"
#include "services/outside/Quiet.h"

#include <gmock/gmock.h>

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;
using testing::ElementsAre;
using testing::IsEmpty;
namespace Hourglass = Data::Hourglass;

namespace
{

struct ShownAds : NoAds
{
    std::vector<std::string> Placements;

    bool IsReady(const std::string&) const override { return true; }
    void Show(const std::string&, const std::string& placement, const std::string&) override { Placements.push_back(placement); }
};

class Interstitials : public Playing
{
protected:
    Interstitials()
    {
        Outside::Ads = &ads;
        Start();
        AnswerStories();
        Hourglass::EnforceServerTime(true, Clocks::UtcNow());
        GlobalSettings::ParseRemote({{"adSettings", R"({"interstitialRate":180,"interstitialShowDelay":2})"}});
        stage.Run(200);
    }
    ~Interstitials() override { Outside::Reset(); }

    ShownAds ads;
};

}

TEST_F(Interstitials, ComeAfterANoticeAndNotTooOften)
{
    for (const char* context : {"a", "b", "c"}) AdsManager::ShowInterstitialVideo(context);
    stage.Run(2.5);
    EXPECT_TRUE(stage.Sees("A short word from elsewhere."));
    EXPECT_THAT(ads.Placements, IsEmpty());
    stage.Run(2);
    EXPECT_THAT(ads.Placements, ElementsAre("c"));

    stage.Run(100);
    AdsManager::ShowInterstitialVideo("too early");
    stage.Run(100);
    EXPECT_THAT(ads.Placements, ElementsAre("c"));
    GlobalSettings::ParseRemote({{"adSettings", "nonsense"}});
    AdsManager::ShowInterstitialVideo("d");
    stage.Run(5);
    EXPECT_THAT(ads.Placements, ElementsAre("c", "d"));
}

TEST_F(Interstitials, AreKeptFromWhoHasPaidOrIsAway)
{
    AdsManager::ShowInterstitialVideo("away");
    stage.Pause(true);
    stage.Pause(false);
    stage.Run(5);
    Hourglass::EnforceServerTime(false, Clocks::UtcNow());
    AdsManager::ShowInterstitialVideo("nobody knows how late it is");
    stage.Run(5);
    Hourglass::EnforceServerTime(true, Clocks::UtcNow());
    Collection::SetIsPayingUser(true);
    AdsManager::ShowInterstitialVideo("paid");
    stage.Run(5);
    EXPECT_THAT(ads.Placements, IsEmpty());
    Collection::SetIsPayingUser(false);
    AdsManager::ShowInterstitialVideo("nobody minds");
    stage.Run(5);
    EXPECT_THAT(ads.Placements, ElementsAre("nobody minds"));
}
