/*
 * Keeps the count in the preferences; Init must come before the first increment, or the stored
 * count starts again from 1.
 */
#include "services/analytics/common/AdsAnalyticsProvider.h"

#include "engine/device/Preferences.h"

namespace ThornwakeIsland
{

using Engine::Preferences;

static constexpr const char* AdsWatched = "AdsWatched_key";

void AdsAnalyticsProvider::Init()
{
    watchedAds = Preferences::GetInt(AdsWatched);
}

void AdsAnalyticsProvider::IncrementAdsWatched()
{
    Preferences::Set(AdsWatched, ++watchedAds);
}

}
