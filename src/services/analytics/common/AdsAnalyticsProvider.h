#pragma once

#include "services/analytics/common/EventSender.h"

namespace ThornwakeIsland
{

// How many advertisements this player has seen that somebody paid for.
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
