#include "services/ads/AdNetworkInitializer.h"

#include "engine/core/Log.h"
#include "services/outside/Outside.h"
#include "services/start/PlayerConsent.h"
#include "services/start/ServicesInitializer.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine AdNetworkInitializer::Process()
{
    Awaited<Done> start;
    Outside::Ads->Start(start);
    co_await Ended(start);
    if (!*start) Log::Warn("there are no ads yet: " + (*start).Error);
    PlayerConsent::OnChangedConsent.Add(this, &AdNetworkInitializer::OnChangedConsent);
    OnChangedConsent();
}

void AdNetworkInitializer::OnChangedConsent()
{
    bool hasConsent = PlayerConsent::HasConsentForTemplateId("v324c3_9o");
    Outside::Ads->SetUser(ServicesInitializer::CustomUserId());
    Outside::Ads->SetConsent(hasConsent, PlayerConsent::HasDoNotSell);
}

}
