#include "services/start/FirebaseInitializer.h"

#include "engine/core/Log.h"
#include "services/outside/Outside.h"
#include "services/start/QuenvaleConsent.h"
#include "services/start/QuenvaleInitializer.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine FirebaseInitializer::Process()
{
    Awaited<Done> check;
    Outside::Events->Check(check);
    co_await Ended(check);
    if (!*check) co_return Log::Warn("failures aren't reported: " + (*check).Error);
    QuenvaleConsent::OnChangedConsent.Add(this, &FirebaseInitializer::OnChangedConsent);
    OnChangedConsent();
}

void FirebaseInitializer::OnChangedConsent()
{
    Outside::Events->SetUser(QuenvaleInitializer::CustomUserId());
    Outside::Events->SetCollecting(QuenvaleConsent::HasConsentForTemplateId("42vRvlulK96R-F"));
}

}
