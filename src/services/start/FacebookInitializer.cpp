#include "services/start/FacebookInitializer.h"

#include "services/outside/Outside.h"
#include "services/start/QuenvaleConsent.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine FacebookInitializer::Process()
{
    bool wasStarted = Outside::Social->IsStarted();
    if (!wasStarted)
    {
        Awaited<Done> start;
        Outside::Social->Start(start);
        co_await Ended(start);
    }
    if (Outside::Social->IsStarted()) Outside::Social->ReportActivation();
    if (!wasStarted && Outside::Social->IsStarted()) OnInitialized.Raise();
    QuenvaleConsent::OnChangedConsent.Add(this, &FacebookInitializer::OnConsentChanged);
    OnConsentChanged();
}

void FacebookInitializer::OnConsentChanged()
{
    bool mayTrack = QuenvaleConsent::HasATT && QuenvaleConsent::HasConsentForTemplateId("ocv9HNX_g");
    Outside::Social->SetPrivacy({.IsLimited = QuenvaleConsent::HasDoNotSell, .MayTrack = mayTrack});
}

}
