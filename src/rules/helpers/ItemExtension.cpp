#include "rules/helpers/ItemExtension.h"

#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Whole.h"
#include "rules/Show.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/shop/ShopManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace ThornwakeIsland::Logic::ItemExtension
{

using Data::Collection;

Engine::Event<const StockChange&> OnChange;

static int RoundDown(float value)
{
    return Engine::ToWhole(std::floor(value));
}

Data::Change Change(Data::Item* item, const Data::Change& change, ResourceChangeType type, std::string_view context,
                    std::string_view contextId)
{
    Data::Change applied = BaseExtension::Change(item->Amount, change);
    if (item->Amount && item->Amount->Current() > 0 && LockExtension::IsSealed(item))
    {
        LockExtension::Unlock(item);
        Show::Stocks();
    }
    OnChange.Raise({item, change.Current, type, context, contextId});
    return applied;
}

void MakeKnown(Data::Item* item)
{
    if (!LockExtension::IsLocked(item)) return;
    LockExtension::Unlock(item);
    Show::Stocks();
}

Data::Change Change(Data::ItemAmount* line, Data::ItemAmountModifier& modifier)
{
    Data::Change applied = BaseExtension::Change(line, BaseExtension::Add(modifier, line));
    line->Max = BaseExtension::RoundPrice(line->Max);
    return applied;
}

Data::Change SetCap(Data::Item* item, const Data::Change& change)
{
    Data::Amount* stock = item->Amount;
    stock->Max = change.Max;
    if (!stock->Overflow) stock->RawCurrent = std::min(stock->RawCurrent, stock->Max);
    Show::Stocks();
    return change;
}

bool IsPayed(const Data::ItemAmount* line)
{
    return BaseExtension::IsFull(line);
}

bool CanPay(Data::ItemAmount* line)
{
    if (!line || !line->Item) return false;
    auto* live = Collection::GetObject<Data::Item>(line->Item->Id.View());
    if (!live || !live->Amount) return false;
    line->Item = live;
    return live->Amount->Current() >= line->Max - line->Current();
}

bool Pay(Data::ItemAmount* line, std::string_view context, std::string_view contextId)
{
    if (IsPayed(line) || !ShopManager::TryToPay(ToMissingItem(line), context, contextId)) return false;
    line->RawCurrent = line->Max;
    return true;
}

int Available(const Data::Item* item)
{
    return item && item->Amount ? RoundDown(item->Amount->Current()) : 0;
}

float Room(const Data::Item* item)
{
    const Data::Amount* stock = item ? item->Amount : nullptr;
    if (!stock) return 0;
    return stock->Unlimited ? std::numeric_limits<float>::infinity() : std::max(stock->Max - stock->Current(), 0.0f);
}

int Missing(const Data::ItemAmount* line)
{
    return RoundDown(line->Max - line->Current());
}

int Missing(const Data::ItemModifier& cost)
{
    return -RoundDown(cost.Current);
}

MissingItem ToMissingItem(const Data::ItemAmount* line)
{
    return {.Item = line->Item, .Available = Available(line->Item), .Required = Missing(line)};
}

MissingItem ToMissingItem(const Data::ItemModifier& cost)
{
    return {.Item = cost.Item, .Available = Available(cost.Item), .Required = Missing(cost)};
}

Data::ItemModifier ToModifier(const Data::ItemAmount* line)
{
    Data::ItemModifier modifier;
    modifier.Item = line->Item;
    modifier.Current = line->Current() - line->Max;
    return modifier;
}

bool IsOverCap(const Data::Item* item, int amount)
{
    return item && item->Amount && !item->Amount->Unlimited && amount > RoundDown(std::min(item->Amount->Max, 2147483520.f));
}

void ChangeToFull(Data::Amount* amount)
{
    amount->RawCurrent = amount->Max;
}

void ChangeToEmpty(Data::Amount* amount)
{
    amount->RawCurrent = 0;
}

}
