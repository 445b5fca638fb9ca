#pragma once

#include "engine/core/Node.h"
#include "services/ads/AdEvent.h"

#include <optional>
#include <string>

namespace ThornwakeIsland
{

// Keeps an advertisement at hand that players watch for a reward, and tells how it went. Features don't call it: they use
// RewardedVideo.
class QuenvaleRewardedAds : public Engine::Component
{
public:
    static QuenvaleRewardedAds* Instance() { return instance.Get(); }

    std::string unit; // set by the scene: the ad network's name for them

    // Begins to load one. An empty unit: there are none.
    void InitializeRewardedAds(const std::string& unit);

    bool IsReady() const;

    // Answers whether it is being shown. Only OnAdCompleted tells the rest; of one that is closed early, nothing.
    bool TryShowRewardedAd(const std::string& placement, const std::string& reward);

    Engine::Event<const AdEvent&> OnAdStarted, OnAdCompleted;
    Engine::Event<> OnAdLoaded;
    Engine::Event<> OnPauseAudio, OnResumeAudio;

    // How things stand, in four lines for developers.
    std::string ToString() const;

    void OnCreate() override;
    void OnStart() override;

private:
    void LoadRewardedAd();
    Engine::Routine LoadLater(float seconds);
    void OnStep(AdStep step, const AdInfo& info);
    void OnReward(const AdInfo& info);
    void OnDisplayFailed();
    void OnRevenue(const AdInfo& info);
    void Complete(AdState state, double revenue);

    static inline Engine::Ref<QuenvaleRewardedAds> instance;

    std::string adUnitId; // empty until it is initialised
    int retryAttempt = 0; // loads that failed since the last good one
    std::optional<AdInfo> loadedAdInfo;
    std::optional<AdEvent> adEvent; // the one that is shown, until it is known how it went
    std::string message;
};

}
