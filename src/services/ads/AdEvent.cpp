#include "services/ads/AdEvent.h"

#include "services/outside/Outside.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

void ReportImpression(const AdInfo& ad)
{
    Outside::Events->Send("ad_impression", {{"ad_platform", "Quenvale"},
                                            {"ad_source", ad.Network},
                                            {"ad_unit_name", ad.Unit},
                                            {"ad_format", ad.Format},
                                            {"value", fmt::format("{}", ad.Revenue)},
                                            {"currency", "USD"}});
}

}
