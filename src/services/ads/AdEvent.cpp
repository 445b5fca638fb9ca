#include "services/ads/AdEvent.h"

#include "services/analytics/common/CommonEvents.h"
#include "services/outside/Outside.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

static const char* NameOf(AdType type)
{
    return type == AdType::Rewarded ? "Rewarded" : "Interstitial";
}

void ReportStart(const AdEvent& ad)
{
    CommonEvents::Ads::AdStarted(ad.Placement, NameOf(ad.AdType));
}

void ReportCompletion(const AdEvent& ad, double revenue)
{
    CommonEvents::Ads::AdCompleted(ad.Placement, NameOf(ad.AdType), ad.Reward, revenue);
}

std::string Describe(const std::optional<AdInfo>& loaded)
{
    return "adInfo: " + (loaded ? "placement:" + loaded->Placement + ", networkName:" + loaded->Network : "AdInfo is not loaded");
}

void ReportImpression(const AdInfo& ad)
{
    Outside::Events->Send("ad_impression", {{"ad_platform", "Quenvale"},
                                            {"ad_source", ad.Network},
                                            {"ad_unit_name", ad.Unit},
                                            {"ad_format", ad.Format},
                                            {"value", fmt::format("{}", ad.Revenue)},
                                            {"currency", "USD"}});
    CommonEvents::Ads::TrackAd(ad);
}

}
