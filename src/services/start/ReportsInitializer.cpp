#include "services/start/ReportsInitializer.h"

#include "engine/core/Log.h"
#include "services/outside/Outside.h"
#include "services/start/PlayerConsent.h"
#include "services/start/ServicesInitializer.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine ReportsInitializer::Process()
{
    Awaited<Done> check;
    Outside::Events->Check(check);
    co_await Ended(check);
    if (!*check) co_return Log::Warn("failures aren't reported: " + (*check).Error);
    PlayerConsent::OnChangedConsent.Add(this, &ReportsInitializer::OnChangedConsent);
    OnChangedConsent();
}

void ReportsInitializer::OnChangedConsent()
{
    Outside::Events->SetUser(ServicesInitializer::CustomUserId());
    Outside::Events->SetCollecting(PlayerConsent::HasConsentForTemplateId("42vRvlulK96R-F"));
}

}
