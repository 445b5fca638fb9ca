#include "services/ads/QuenvaleAds.h"

#include "services/ads/QuenvaleInterstitialAds.h"
#include "services/ads/QuenvaleRewardedAds.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine QuenvaleAds::Process()
{
    if (!RewardedAdUnit.empty()) Object->Add<QuenvaleRewardedAds>().InitializeRewardedAds(RewardedAdUnit);
    if (!InterstitialAdUnit.empty()) Object->Add<QuenvaleInterstitialAds>().InitializeRewardedAds(InterstitialAdUnit);
    co_return;
}

}
