#include "services/ads/QuenvaleRewardedAds.h"

namespace ThornwakeIsland
{

void QuenvaleRewardedAds::OnReward(const AdInfo& info)
{
    if (info.Placement != adEvent->Placement) return Complete(AdState::Failed, 0);
    Complete(AdState::Completed, info.Revenue > 0 ? info.Revenue : adEvent->Revenue);
}

}
