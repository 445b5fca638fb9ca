#pragma once

#include "services/banners/BannerAds.h"
#include "services/start/IInitializer.h"

#include <limits>
#include <string>

namespace ThornwakeIsland
{

// Runs last of all initializers: adds RewardedAds, InterstitialAds and BannerAds to its own node.
class AdsInitializer : public IInitializer
{
public:
    // Set by the scene: the ad network's ids for the three kinds of ads. A kind without an id isn't shown.
    std::string RewardedAdUnit, InterstitialAdUnit, BannerAdUnit;
    BannerViewConfig BannerConfig;

    const char* Name() const override { return "QuenvaleAds"; }
    int Priority() const override { return std::numeric_limits<int>::max() - 1000; }
    Engine::Routine Process() override;
};

}
