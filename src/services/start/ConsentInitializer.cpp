#include "services/start/ConsentInitializer.h"

#include "engine/core/Log.h"
#include "services/outside/Outside.h"
#include "services/start/PlayerConsent.h"

namespace ThornwakeIsland
{

using namespace Engine;

void ConsentInitializer::OnCreate()
{
    PlayerConsent::Initialize();
}

Routine ConsentInitializer::Process()
{
    Log::Info("[UsercentricsInitializer] Starting Sequence");
    Awaited<ConsentNeeds> needs;
    Outside::Consent->Start(needs);
    co_await Ended(needs);
    if (!*needs) co_return Log::Error("[UsercentricsInitializer] Initialization failed.");

    bannerRequired = (*needs)->IsBannerNeeded;
    if ((*needs)->MustAsk)
    {
        PlayerConsent::IsAsking = true;
        Awaited<Done> banner;
        Outside::Consent->ShowBanner(banner);
        co_await Ended(banner);
        PlayerConsent::IsAsking = false;
    }
    Outside::Consent->OnUpdate.Add(this, &ConsentInitializer::OnConsentUpdated);
    UpdateConsents();
    Log::Info("[UsercentricsInitializer] Sequence Complete");
}

void ConsentInitializer::UpdateConsents()
{
    SaleOptOut sale = Outside::Consent->OptOut();
    PlayerConsent::HasATT = true; // there is no device here that asks for it
    PlayerConsent::HasDoNotSell = sale.IsNoticeGiven && sale.IsOptedOut;
    PlayerConsent::HasGDPR = bannerRequired;
    PlayerConsent::Consents.clear();
    for (auto& [id, isGranted] : Outside::Consent->Consents()) PlayerConsent::Consents[id] = isGranted;
}

void ConsentInitializer::OnConsentUpdated()
{
    UpdateConsents();
    PlayerConsent::OnChangedConsent.Raise();
}

}
