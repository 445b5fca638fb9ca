#pragma once

#include "engine/core/Node.h"
#include "services/ads/AdEvent.h"

#include <optional>
#include <string>

namespace ThornwakeIsland
{

// Keeps one advertisement of a kind at hand that fills the screen: loads it, shows it, and tells how that went.
class FullScreenAds : public Engine::Component
{
public:
    // Begins to load one. The unit is what the ad network calls their place; an empty one: there are none.
    void InitializeRewardedAds(const std::string& unit);

    bool IsReady() const;

    Engine::Event<const AdEvent&> OnAdStarted, OnAdCompleted;
    Engine::Event<> OnAdLoaded;
    Engine::Event<> OnPauseAudio, OnResumeAudio;

    // How things stand, in four lines for developers.
    std::string ToString() const;

protected:
    FullScreenAds(AdType type, const char* name) : type(type), name(name) {}

    // Answers whether it is being shown. Only OnAdCompleted tells the rest.
    bool TryShow(const std::string& placement, const std::string& reward);

    // What a kind makes of the ad that is shown.
    virtual void OnDisplayed(const AdInfo&) {}
    virtual void OnReward(const AdInfo&) {}
    virtual void OnHidden() {}

    void Complete(AdState state, double revenue);

    std::optional<AdEvent> adEvent; // the one that is shown, until it is known how it went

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
