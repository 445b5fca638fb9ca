#include "services/ads/AdsInitializer.h"

#include "services/ads/InterstitialAds.h"
#include "services/ads/RewardedAds.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine AdsInitializer::Process()
{
    if (!RewardedAdUnit.empty()) Object->Add<RewardedAds>().InitializeRewardedAds(RewardedAdUnit);
    if (!InterstitialAdUnit.empty()) Object->Add<InterstitialAds>().InitializeRewardedAds(InterstitialAdUnit);
    if (!BannerAdUnit.empty()) Object->Add<BannerAds>().InitializeBannerAds(BannerAdUnit, BannerConfig);
    co_return;
}

}
