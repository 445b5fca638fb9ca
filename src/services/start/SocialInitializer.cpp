#include "services/start/SocialInitializer.h"

#include "services/outside/Outside.h"
#include "services/start/PlayerConsent.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine SocialInitializer::Process()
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
    PlayerConsent::OnChangedConsent.Add(this, &SocialInitializer::OnConsentChanged);
    OnConsentChanged();
}

void SocialInitializer::OnConsentChanged()
{
    bool mayTrack = PlayerConsent::HasATT && PlayerConsent::HasConsentForTemplateId("ocv9HNX_g");
    Outside::Social->SetPrivacy({.IsLimited = PlayerConsent::HasDoNotSell, .MayTrack = mayTrack});
}

}
