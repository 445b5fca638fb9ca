#pragma once

#include "engine/core/Node.h"
#include "services/ads/AdEvent.h"

#include <optional>
#include <string>

namespace ThornwakeIsland
{

// Keeps one full-screen ad of its kind loaded, shows it, and tells how that went.
class FullScreenAds : public Engine::Component
{
public:
    // Begins to load an ad. The unit is the ad network's id for this kind; if it is empty, there are no ads.
    void InitializeRewardedAds(const std::string& unit);

    bool IsReady() const;

    Engine::Event<const AdEvent&> OnAdStarted, OnAdCompleted;
    Engine::Event<> OnAdLoaded;
    Engine::Event<> OnPauseAudio, OnResumeAudio;

    // The state of its ads in four lines, for developers.
    std::string ToString() const;

protected:
    FullScreenAds(AdType type, const char* name) : type(type), name(name) {}

    // Answers whether an ad is being shown. OnAdCompleted tells how it went.
    bool TryShow(const std::string& placement, const std::string& reward);

    // What has happened to the ad that is shown: each kind of ad reacts in its own way.
    virtual void OnDisplayed(const AdInfo&) {}
    virtual void OnReward(const AdInfo&) {}
    virtual void OnHidden() {}

    void Complete(AdState state, double revenue);

    std::optional<AdEvent> adEvent; // the ad on the screen, until it is known how it went

private:
    void Load();
    Engine::Routine LoadLater(float seconds);
    void OnStep(AdStep step, const AdInfo& info);
    void OnDisplayFailed();
    void OnRevenue(const AdInfo& info);

    AdType type;
    const char* name;     // in messages
    std::string adUnitId; // empty until it is initialised
    int retryAttempt = 0; // loads that failed since the last good one
    std::optional<AdInfo> loadedAdInfo;
    std::string message;
};

}
