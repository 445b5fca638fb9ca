/*
 * Settles the current ad when its reward arrives; one for another placement counts as Failed and
 * earns 0.
 */
#include "services/ads/RewardedAds.h"

namespace ThornwakeIsland
{

void RewardedAds::OnReward(const AdInfo& info)
{
    bool isOurs = info.Placement == adEvent->Placement;
    double revenue = !isOurs ? 0 : info.Revenue > 0 ? info.Revenue : adEvent->Revenue;
    ReportCompletion(*adEvent, revenue);
    Complete(isOurs ? AdState::Completed : AdState::Failed, revenue);
}

}
