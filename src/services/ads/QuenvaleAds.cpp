#include "services/ads/QuenvaleAds.h"

#include "services/ads/QuenvaleInterstitialAds.h"
#include "services/ads/QuenvaleRewardedAds.h"
#include "services/banners/QuenvaleBannerAds.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine QuenvaleAds::Process()
{
    if (!RewardedAdUnit.empty()) Object->Add<QuenvaleRewardedAds>().InitializeRewardedAds(RewardedAdUnit);
    if (!InterstitialAdUnit.empty()) Object->Add<QuenvaleInterstitialAds>().InitializeRewardedAds(InterstitialAdUnit);
    if (!BannerAdUnit.empty()) Object->Add<QuenvaleBannerAds>().InitializeBannerAds(BannerAdUnit);
    co_return;
}

}
