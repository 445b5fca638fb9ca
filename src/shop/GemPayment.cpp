#include "shop/GemPayment.h"

#include "content/records/items/Item.h"
#include "engine/core/Log.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "shop/MissingView.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

bool PayGems(int price, std::string_view context, std::string_view contextId, std::function<void()> again, std::function<int()> priceNow)
{
    Data::ItemModifier cost = ShopManager::Gems(-float(price));
    if (ShopManager::TryToPay(Logic::ItemExtension::ToMissingItem(cost), context, contextId))
    {
        Logic::PriceModifier paid = cost;
        Engine::Log::Info(std::string(context) + ": " + ShopManager::GetPriceTag(paid).ToString());
        return true;
    }
    MissingManager::Info missing = MissingManager::Buy(&cost, false);
    missing->GemsNow = std::move(priceNow);
    missing->Callback = std::move(again);
    MissingView::Show(missing);
    return false;
}

std::string WriteGems(int price)
{
    Logic::PriceModifier cost = ShopManager::Gems(-float(price));
    return DisplayUtil::ToString(ShopManager::GetPriceTag(cost));
}

}
