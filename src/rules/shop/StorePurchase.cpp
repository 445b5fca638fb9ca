/*
 * Gives out a paid store purchase: a value pack comes first, the catalog second, and
 * MissingManager hears of it only if one was found.
 */
#include "rules/shop/StorePurchase.h"

#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"

namespace ThornwakeIsland::ShopManager
{

bool OnPurchase(std::string_view sku)
{
    bool isPack = OnPurchaseValuePack && OnPurchaseValuePack(sku);
    const ShopCostGain* offer = isPack ? nullptr : Get(GetBySku(sku));
    if (!isPack && !(offer && offer->HasGain)) return false;
    if (offer) PayWithShopItems(sku);
    MissingManager::OnPurchase(sku);
    return true;
}

}
