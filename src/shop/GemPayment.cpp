#include "shop/GemPayment.h"

#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "shop/MissingView.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

static Data::ItemModifier Cost(int price)
{
    Data::ItemModifier cost;
    cost.Item = Data::Collection::GetObject<Data::Item>(ResourceId::GEM);
    cost.Current = -float(price);
    return cost;
}

bool PayGems(int price, std::string_view context, std::string_view contextId, std::function<void()> again)
{
    Data::ItemModifier cost = Cost(price);
    if (ShopManager::TryToPay(Logic::ItemExtension::ToMissingItem(cost), context, contextId)) return true;
    MissingManager::Info missing = MissingManager::Buy(&cost, false);
    missing->Callback = std::move(again);
    MissingView::Show(missing);
    return false;
}

std::string WriteGems(int price)
{
    Logic::PriceModifier cost = Cost(price);
    return DisplayUtil::ToString(ShopManager::GetPriceTag(cost));
}

}
