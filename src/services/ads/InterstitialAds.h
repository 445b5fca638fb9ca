#pragma once

#include "services/ads/FullScreenAds.h"

namespace ThornwakeIsland
{

// Advertisements that players haven't asked for, and that bring them nothing. AdsManager decides when one is shown.
class InterstitialAds : public FullScreenAds
{
public:
    static inline Engine::Ref<InterstitialAds> instance;

    InterstitialAds() : FullScreenAds(AdType::Interstitial, "Intersitiial Ad") {} // spelt like this in its messages

    // Answers whether an ad is being shown. OnAdCompleted tells when the player has closed it.
    bool TryShowInterstitialAd(const std::string& placement, const std::string& reward) { return TryShow(placement, reward); }

    void OnCreate() override { instance = this; }

private:
    void OnDisplayed(const AdInfo& info) override
    {
        adEvent->Info = info;
        ReportCompletion(*adEvent, adEvent->Revenue); // such an ad counts as watched as soon as it is seen
    }
    void OnHidden() override { Complete(AdState::Completed, adEvent->Revenue); }
};

}
