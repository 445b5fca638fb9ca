#include "shop/store/StoreGifts.h"

#include "content/language/Localization.h"
#include "engine/core/Log.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "rules/shop/StorePurchase.h"
#include "shop/offers/ValuePackManager.h"
#include "shop/store/BillingManager.h"
#include "ui/messages/ToastView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Json;

// A gift may name a pack: this island remembers it from now on, even if it was never offered here.
static void KeepOffer(const std::string& name)
{
    ValuePackManager* offers = ValuePackManager::instance.Get();
    ValuePackData* pack = offers ? offers->GetValuePackByName(name) : nullptr;
    if (!pack) return;
    pack->settings.ReadSettings();
    pack->settings.WriteSettings();
}

static GiftOutcome Purchase(const Json& parameters, const CatalogItem&)
{
    constexpr int ParcelForYou = 42826;
    std::string sku = parameters["sku"].AsText();
    if (sku.empty()) return GiftOutcome::Given;
    KeepOffer(parameters["vp"].AsText());
    bool isAwaited = MissingManager::IsWaitingFor(sku);
    if (!ShopManager::OnPurchase(sku)) return GiftOutcome::Kept;
    Log::Info("Grant IAP " + sku);
    if (ShopManager::GetBySku(sku) && !isAwaited) ToastView::AddToastMessage(Localization::Get(ParcelForYou)); // packs say what is in them
    if (BillingManager* store = BillingManager::instance.Get()) store->SaveInCloud();
    return GiftOutcome::Given;
}

std::span<const GiftCommand> StoreGifts()
{
    static constexpr GiftCommand Commands[] = {{"iap", &Purchase}};
    return Commands;
}

}
