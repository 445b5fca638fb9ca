#pragma once

#include "services/start/IInitializer.h"

#include <limits>
#include <string>

namespace ThornwakeIsland
{

// Comes last: puts those who keep advertisements at hand beside itself, RewardedAds, InterstitialAds
// and BannerAds.
class AdsInitializer : public IInitializer
{
public:
    // Set by the scene: what the network calls the places for them. Empty: there are none of that kind.
    std::string RewardedAdUnit, InterstitialAdUnit, BannerAdUnit;

    const char* Name() const override { return "QuenvaleAds"; }
    int Priority() const override { return std::numeric_limits<int>::max() - 1000; }
    Engine::Routine Process() override;
};

}
