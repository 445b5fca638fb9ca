#include "shop/Purchase.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/sound/Sound.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "services/analytics/AnalyticsManager.h"
#include "shop/DialogNewCharacterUnlocked.h"
#include "shop/GemPayment.h"
#include "shop/MissingView.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"
#include "ui/text/DisplayUtil.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

Engine::Event<const Data::ShopItem&> OnBuying;

static constexpr double AlreadyTold = 0; // the payment has reported the gems already

static bool Pay(const Data::ShopItem* item)
{
    return item && ShopManager::TryToPay(ShopManager::Get(item), "Buy a character from shop", item->Id.View());
}

void BuyFromShop(const Data::ShopItem& item)
{
    OnBuying.Raise(item);
    Logic::ShopCostGain* offer = ShopManager::Get(&item);
    if (!offer || Pay(&item)) return;
    MissingManager::Info missing = MissingManager::Buy(*offer);
    constexpr int RunsShort = 166;
    if (!missing->CanBuy) ToastView::AddToastMessage(Localization::Get(RunsShort));
    missing->Id = offer->GainId;
    missing->Callback = [id = item.Id.Value()] { Pay(ShopManager::Get(id)); };
    MissingView::Show(missing);
}

bool PriceSupplies(Logic::ShopCostGain& offer)
{
    constexpr float Part = 0.2f;
    const Data::ItemModifier* refill = ShopManager::CalculateRefill(&offer, Part);
    if (!refill || offer.Cost.empty()) return false;
    Data::ItemModifier price = ShopManager::CalculateCost(*refill);
    if (!price.Item || price.Item->Id != ResourceId::GEM) return false; // it can't be had for gems
    price.Current = -std::abs(price.Current);
    offer.CostItemModifier = price;
    offer.Cost.front().Modifier = price;
    return true;
}

// In gems, for a fifth of the store as it is now; 0 when none are for sale.
static int PriceNow(Logic::ShopCostGain* offer)
{
    return offer && PriceSupplies(*offer) ? Logic::ItemExtension::ToMissingItem(*offer->CostItemModifier).Required : 0;
}

void BuySupplies(const Data::ShopItem& item, std::function<void()> bought)
{
    using namespace Logic;
    ShopCostGain* offer = ShopManager::Get(&item);
    const int price = PriceNow(offer);
    if (price <= 0) return;
    auto again = [id = item.Id.Value(), bought]
    {
        if (const Data::ShopItem* entry = ShopManager::Get(id)) BuySupplies(*entry, bought);
    };
    auto priceNow = [id = item.Id.Value()]
    {
        const Data::ShopItem* entry = ShopManager::Get(id);
        return entry ? PriceNow(ShopManager::Get(entry)) : 0;
    };
    if (!PayGems(price, "Buy resources with gems", item.Id.View(), again, priceNow)) return;
    Data::Item* supply = offer->GainItemModifier->Item;
    if (LockExtension::IsLocked(supply)) LockExtension::Unlock(supply);
    float amount = offer->GainItemModifier->Current;
    ItemExtension::Change(supply, {.Current = amount}, ResourceChangeType::Buy);
    const Data::Item* gems = offer->CostItemModifier->Item;
    AnalyticsManager::EconomyTransaction("Buy Resource", gems->Id, "pay",
                                         fmt::format("-{} {}, {} {}", price, gems->Id.View(), amount, supply->Id.View()), AlreadyTold,
                                         ItemExtension::Available(gems));
    bought();
}

std::string WritePrice(Logic::CostGain& offer, int caption)
{
    constexpr int Get = 206;
    std::vector<ShopManager::PriceTag> tags = ShopManager::GetPriceTags(&offer);
    if (tags.empty()) return Localization::Get(Get);
    const ShopManager::PriceTag& price = tags.back();
    bool isInGems = offer.CostId == ResourceId::GEM;
    return fmt::format("{}  {} {}", Localization::Get(caption), DisplayUtil::ToStringWhole(price.Value),
                       DisplayUtil::ToString(isInGems ? Data::Collection::FindIcon("icons_diamond_min", {}) : price.Icon));
}

static void Report(const Logic::CostGain& offer)
{
    std::string who = offer.GainId.Value();
    if (offer.HasSKU()) return AnalyticsManager::EconomyTransaction("Buy Survivor", who, "buy", "IAP puchase, unlocks " + who, 0, 1);
    for (const Logic::PriceLine& line : offer.Cost)
        if (auto* price = std::get_if<Data::ItemModifier>(&line.Modifier))
            AnalyticsManager::EconomyTransaction(
                "Buy Survivor", who, "buy",
                fmt::format("{} {}, unlocks {}", std::trunc(price->Current), price->Item ? price->Item->Id.Value() : "", who), AlreadyTold,
                1);
}

void WelcomeSurvivor(const Logic::CostGain& offer, Engine::Node* figure)
{
    Engine::Sound::Play("reward_claim");
    DialogNewCharacterUnlocked::Animate(Data::Collection::GetObject<Data::Person>(offer.GainId.View()), figure);
    Report(offer);
    Game::ScheduleAutoSave();
}

}
