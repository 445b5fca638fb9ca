#include "services/start/UsercentricsInitializer.h"

#include "engine/core/Log.h"
#include "services/outside/Outside.h"
#include "services/start/QuenvaleConsent.h"

namespace ThornwakeIsland
{

using namespace Engine;

void UsercentricsInitializer::OnCreate()
{
    QuenvaleConsent::Initialize();
}

Routine UsercentricsInitializer::Process()
{
    Log::Info("[UsercentricsInitializer] Starting Sequence");
    Awaited<ConsentNeeds> needs;
    Outside::Consent->Start(needs);
    co_await Ended(needs);
    if (!*needs) co_return Log::Error("[UsercentricsInitializer] Initialization failed.");

    bannerRequired = (*needs)->IsBannerNeeded;
    if ((*needs)->MustAsk)
    {
        QuenvaleConsent::IsAsking = true;
        Awaited<Done> banner;
        Outside::Consent->ShowBanner(banner);
        co_await Ended(banner);
        QuenvaleConsent::IsAsking = false;
    }
    Outside::Consent->OnUpdate.Add(this, &UsercentricsInitializer::OnConsentUpdated);
    UpdateConsents();
    Log::Info("[UsercentricsInitializer] Sequence Complete");
}

void UsercentricsInitializer::UpdateConsents()
{
    SaleOptOut sale = Outside::Consent->OptOut();
    QuenvaleConsent::HasATT = true; // there is no device here that asks for it
    QuenvaleConsent::HasDoNotSell = sale.IsNoticeGiven && sale.IsOptedOut;
    QuenvaleConsent::HasGDPR = bannerRequired;
    QuenvaleConsent::Consents.clear();
    for (auto& [id, isGranted] : Outside::Consent->Consents()) QuenvaleConsent::Consents[id] = isGranted;
}

void UsercentricsInitializer::OnConsentUpdated()
{
    UpdateConsents();
    QuenvaleConsent::OnChangedConsent.Raise();
}

}
