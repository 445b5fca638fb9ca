#pragma once

#include "services/ads/FullScreenAds.h"

namespace ThornwakeIsland
{

// Advertisements that come between two things, and bring nothing. AdsManager knows when players may be shown one.
class InterstitialAds : public FullScreenAds
{
public:
    static inline Engine::Ref<InterstitialAds> instance;

    InterstitialAds() : FullScreenAds(AdType::Interstitial, "Intersitiial Ad") {} // so it is called in reports

    // Answers whether it is being shown. OnAdCompleted tells when the player has closed it.
    bool TryShowInterstitialAd(const std::string& placement, const std::string& reward) { return TryShow(placement, reward); }

    void OnCreate() override { instance = this; }

private:
    void OnDisplayed(const AdInfo& info) override
    {
        adEvent->Info = info;
        ReportCompletion(*adEvent, adEvent->Revenue); // being seen is all that it is for
    }
    void OnHidden() override { Complete(AdState::Completed, adEvent->Revenue); }
};

}
