/*
 * Puts a yes-or-no callback in front of RewardedAds: Show swaps the listener on its event, and
 * that listener answers true only for Completed.
 */
#include "services/ads/RewardedVideo.h"

#include "services/ads/RewardedAds.h"

namespace ThornwakeIsland
{

using namespace Engine;

bool RewardedVideo::IsReady()
{
    RewardedAds* ads = RewardedAds::instance.Get();
    return ads && ads->IsReady();
}

bool RewardedVideo::Show(const std::string& placement, const std::string& reward, Action<bool> onEnd)
{
    // Also rules out a missing instance, so the pointer below needs no check.
    if (!IsReady()) return false;
    RewardedAds* ads = RewardedAds::instance.Get();
    ads->OnAdCompleted.RemoveAll(ads); // the caller whose ad was closed early still listens
    ads->OnAdCompleted.Add(ads,
                           [ads, who = std::move(onEnd)](const AdEvent& ad) mutable
                           {
                               // Removed before the call, or a Show from within onEnd would lose
                               // its new listener.
                               ads->OnAdCompleted.RemoveAll(ads);
                               who(ad.State == AdState::Completed);
                           });
    return ads->TryShowRewardedAd(placement, reward);
}

}
