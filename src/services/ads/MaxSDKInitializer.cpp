#include "services/ads/MaxSDKInitializer.h"

#include "engine/core/Log.h"
#include "services/outside/Outside.h"
#include "services/start/QuenvaleConsent.h"
#include "services/start/QuenvaleInitializer.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine MaxSDKInitializer::Process()
{
    Awaited<Done> start;
    Outside::Ads->Start(start);
    co_await Ended(start);
    if (!*start) Log::Warn("there are no ads yet: " + (*start).Error);
    QuenvaleConsent::OnChangedConsent.Add(this, &MaxSDKInitializer::OnChangedConsent);
    OnChangedConsent();
}

void MaxSDKInitializer::OnChangedConsent()
{
    bool hasConsent = QuenvaleConsent::HasConsentForTemplateId("v324c3_9o");
    Outside::Ads->SetUser(QuenvaleInitializer::CustomUserId());
    Outside::Ads->SetConsent(hasConsent, QuenvaleConsent::HasDoNotSell);
}

}
