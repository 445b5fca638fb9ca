#pragma once

#include "services/ads/FullScreenAds.h"

namespace ThornwakeIsland
{

// Advertisements that players watch for a reward. Features show them by RewardedVideo.
class RewardedAds : public FullScreenAds
{
public:
    static inline Engine::Ref<RewardedAds> instance;

    RewardedAds() : FullScreenAds(AdType::Rewarded, "Rewarded Ad") {}

    // Answers whether an ad is being shown. OnAdCompleted tells how it went, but is never raised when the player closes the ad early.
    bool TryShowRewardedAd(const std::string& placement, const std::string& reward) { return TryShow(placement, reward); }

    void OnCreate() override { instance = this; }

private:
    void OnReward(const AdInfo& info) override;
};

}
