#include "rules/shop/ShopManager.h"

#include "rules/helpers/ItemExtension.h"

namespace ThornwakeIsland::ShopManager
{

namespace ItemExtension = Logic::ItemExtension;
using Logic::ResourceChangeType;

bool CanPay(const MissingItem& line)
{
    return line.Available >= line.Required;
}

bool TryToPay(const MissingItem& line, std::string_view context, std::string_view contextId)
{
    if (!line.Item || ItemExtension::Available(line.Item) < line.Required) return false;
    ItemExtension::Change(line.Item, {.Current = -float(line.Required)}, ResourceChangeType::Cost, context, contextId);
    return true;
}

}
