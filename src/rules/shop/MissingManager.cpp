#include "rules/shop/MissingManager.h"

#include "content/records/items/Item.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/ShopManager.h"

#include <cstdlib>

namespace ThornwakeIsland::MissingManager
{

namespace ItemExtension = Logic::ItemExtension;

Engine::Event<MissingInfo&> OnChange;

static Info currentInfo;
static Text expected; // the product that the store was asked for on its behalf

static void Forget()
{
    currentInfo = nullptr;
    expected = nullptr;
}

static Info Calculated(std::vector<MissingItem> cost, std::vector<MissingItem> extra = {}, const Text& id = {})
{
    auto info = std::make_shared<MissingInfo>();
    info->Cost = std::move(cost);
    info->Extra = std::move(extra);
    info->Id = id;
    info->Calculate();
    return info;
}

Info Buy(const Data::Build* build, std::vector<MissingItem> extra)
{
    std::vector<MissingItem> cost;
    for (Data::ItemAmount* line : build->Cost) cost.push_back(ItemExtension::ToMissingItem(line));
    for (Data::ItemAmount* part : build->Parts) cost.push_back(ItemExtension::ToMissingItem(part));
    return Calculated(std::move(cost), std::move(extra), build->Id);
}

Info Buy(const Data::Explore* explore)
{
    std::vector<MissingItem> cost;
    for (Data::ItemAmount* line : explore->Cost)
        if (!ItemExtension::CanPay(line)) cost.push_back(ItemExtension::ToMissingItem(line));
    return Calculated(std::move(cost), {}, explore->Id);
}

Info Buy(const MissingItem& line, bool showView)
{
    if (!line.Item) return std::make_shared<MissingInfo>();
    Info info = Calculated({line});
    if (showView && info->CanBuy) Show::Missing(info);
    return info;
}

Info Buy(const Data::ItemModifier* cost, bool showView)
{
    return cost ? Buy(ItemExtension::ToMissingItem(*cost), showView) : std::make_shared<MissingInfo>();
}

Info Buy(const Logic::CostGain& cost)
{
    std::vector<MissingItem> lines;
    for (const Logic::PriceLine& line : cost.Cost)
        if (auto* modifier = std::get_if<Data::ItemModifier>(&line.Modifier)) lines.push_back(ItemExtension::ToMissingItem(*modifier));
    return Calculated(std::move(lines));
}

Info Buy(const Logic::ShopCostGain& offer)
{
    return Buy(offer.CostItemModifier ? &*offer.CostItemModifier : nullptr, false);
}

Info Buy(const Data::ShopItem* item)
{
    const Logic::ShopCostGain* offer = ShopManager::Get(item);
    return offer ? Buy(*offer) : std::make_shared<MissingInfo>();
}

Logic::ShopCostGain* ParcelFor(const MissingItem& sum)
{
    return ShopManager::GetClosestGemIAP(float(sum.Required - sum.Available - 1)); // one that brings just as many will do
}

static void BuyGems(const MissingInfo& info)
{
    if (info.Sum.Required <= 0) return;
    Logic::ShopCostGain* offer = ParcelFor(info.Sum);
    if (!offer) return;
    expected = offer->Sku;
    ShopManager::TryToPay(offer, "Missing Resources", "Purchased IAP");
}

static void Pay(MissingInfo& info)
{
    if (ShopManager::TryToPay(info, "Missing Resources", "Buy Missing Resources"))
    {
        if (auto callback = std::exchange(info.Callback, nullptr)) callback();
        info.CanBuy = false;
    }
    else
        info.Calculate();
    OnChange.Raise(info);
    Show::Places(Logic::Dial::Build);
    Show::Places(Logic::Dial::Explore);
}

void Purchase(const Info& info, bool allowedGemSpending)
{
    if (info->IsOver()) return; // it may have ended while the player was asked, or bought gems
    info->Calculate();
    currentInfo = info;
    expected = nullptr;
    Data::Collection::OnBeforeLoaded.Remove(&Forget); // it speaks of this game's items
    Data::Collection::OnBeforeLoaded.Add(&Forget);
    if (info->BuyGems) return BuyGems(*info);
    bool isSmall = info->Sum.Required <= GlobalSettings::GetValue(GlobalSettings::RUSH_CONFIRM_THRESHOLD);
    if (allowedGemSpending || isSmall) return Pay(*info);
    auto price = [info]
    {
        info->Follow();
        return info->IsOver() ? 0 : std::abs(info->Sum.Required);
    };
    Show::AskForGems(price, Data::Collection::GetObject(info->Id.View()));
}

void Confirm(bool isAllowed)
{
    if (!currentInfo) return;
    if (isAllowed)
        Purchase(Info(currentInfo), true);
    else if (!currentInfo->IsOver())
        Show::Missing(currentInfo);
}

bool IsWaitingFor(std::string_view sku)
{
    return !expected.IsEmpty() && expected == sku;
}

void OnPurchase(std::string_view sku)
{
    if (!currentInfo || !IsWaitingFor(sku)) return;
    Info info = currentInfo;
    Purchase(info, false);
    OnChange.Raise(*info);
}

void ForgetPurchase()
{
    expected = nullptr;
}

}
