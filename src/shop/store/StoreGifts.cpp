#include "shop/store/StoreGifts.h"

#include "content/language/Localization.h"
#include "engine/core/Log.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "rules/shop/StorePurchase.h"
#include "shop/store/BillingManager.h"
#include "ui/messages/ToastView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Json;

static GiftOutcome Purchase(const Json& parameters, const CatalogItem&)
{
    constexpr int ParcelForYou = 42826;
    std::string sku = parameters["sku"].AsText();
    if (sku.empty()) return GiftOutcome::Given;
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
