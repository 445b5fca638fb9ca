#pragma once

#include "services/ads/FullScreenAds.h"

namespace ThornwakeIsland
{

// Advertisements that players watch for a reward. Features don't call it: they use RewardedVideo.
class RewardedAds : public FullScreenAds
{
public:
    static inline Engine::Ref<RewardedAds> instance;

    RewardedAds() : FullScreenAds(AdType::Rewarded, "Rewarded Ad") {}

    // Answers whether it is being shown. Only OnAdCompleted tells the rest; of one that is closed early, nothing.
    bool TryShowRewardedAd(const std::string& placement, const std::string& reward) { return TryShow(placement, reward); }

    void OnCreate() override { instance = this; }

private:
    void OnReward(const AdInfo& info) override;
};

}
