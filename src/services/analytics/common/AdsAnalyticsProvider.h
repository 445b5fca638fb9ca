#pragma once

#include "services/analytics/common/EventSender.h"

namespace ThornwakeIsland
{

// How many ads that have earned something this player has seen.
class AdsAnalyticsProvider : public IAnalyticsProvider
{
public:
    void IncrementAdsWatched();

    void Init() override;
    void Write(AnalyticsEvent& event) override { event.Add("AdsWatched", watchedAds); }

private:
    int watchedAds = 0;
};

}
