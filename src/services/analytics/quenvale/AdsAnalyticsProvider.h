#pragma once

#include "services/analytics/quenvale/AnalyticsManager.h"

namespace ThornwakeIsland::Quenvale
{

// How many advertisements this player has seen that somebody paid for.
class AdsAnalyticsProvider : public IAnalyticsProvider
{
public:
    void IncrementAdsWatched();

    void Init() override;
    void Write(ByteBrewEvent& event) override { event.Add("AdsWatched", watchedAds); }

private:
    int watchedAds = 0;
};

}
