#include "shop/offers/ValuePackManager.h"

#include "content/language/Localization.h"
#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "rules/installation/Installation.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/StorePurchase.h"
#include "rules/work/Hourglass.h"
#include "shell/LaborTrackerView.h"
#include "shop/DialogNewCharacterUnlocked.h"
#include "shop/offers/ValueOfferView.h"
#include "shop/offers/ValuePackButton.h"
#include "shop/offers/ValuePackView.h"
#include "shop/store/BillingManager.h"
#include "shop/tiles/ValuePackShopItem.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;

void ValuePackManager::OnCreate()
{
    instance = this;
    GameMember::Join(Place::ValuePacks, this);
    packs = MakeValuePacks();
    for (auto& pack : packs) catalog.push_back(pack.get());
    for (size_t i = 0; i < OfferedPacks; ++i) schedule.Packs.push_back(&packs[i]->settings);
    catalog.push_back(&daily);
    catalog.push_back(&gems);

    GlobalSettings::OnUpdate.Add(this, &ValuePackManager::Load);
    Game::OnGameChanged.Add(this, &ValuePackManager::Load);
    Localization::OnUpdate.Add(this,
                               [this]
                               {
                                   if (isInitialized) Show();
                               });
    reward.OnComplete = [this] { UpdateContent(); };
    ShopManager::OnPurchaseValuePack = [self = Ref(this)](std::string_view sku) { return self && self->OnPurchase(sku); };
}

// ---- When it looks ----

void ValuePackManager::Load()
{
    if (Installation::IsGameDataLoaded()) Run(updateTime, UpdateTime());
}

void ValuePackManager::Unload()
{
    updateTime.Stop();
    isInitialized = false;
    offers = {};
    if (ValuePackShopItem* card = ValuePackShopItem::instance.Get()) card->UpdateContent(nullptr);
}

void ValuePackManager::OnPause(bool isPaused)
{
    isPaused ? updateTime.Stop() : Load();
}

bool ValuePackManager::CheckConditions()
{
    return BillingManager::CheckWait() && Collection::World()->UseNewBuyerPack;
}

Routine ValuePackManager::UpdateTime()
{
    if (!CheckConditions()) co_await Until(&CheckConditions);
    isInitialized = true;
    while (true)
    {
        TimeSpan left = UpdateContent();
        co_await Wait(left >= TimeSpan::FromHours(1) ? 60 : 1);
    }
}

// ---- What is offered ----

// An offer that the player can't pay before it ends isn't shown.
static bool CanBeHad(const ValuePackData& pack)
{
    BillingManager* store = BillingManager::instance.Get();
    return !store || store->IsWithinReach(pack.Sku(), pack.settings.end - Data::Hourglass::ProjectedNow());
}

TimeSpan ValuePackManager::UpdateContent()
{
    reward.Load();
    schedule.TryToResetTimers(false);
    daily.SetData(reward.Data());
    gems.SetData(reward.Data());

    const ValuePackSettings* cheaper = schedule.Current();
    auto standard = std::ranges::find_if(packs, [cheaper](const auto& pack) { return &pack->settings == cheaper; });
    bool isDayKnown = reward.Data().IsKnown();
    offers = {
        .Standard = standard != packs.end() && CanBeHad(**standard) ? standard->get() : nullptr,
        .Daily = isDayKnown && (daily.IsBought() ? daily.isEndless : CanBeHad(daily)) ? &daily : nullptr,
        .Gems = isDayKnown && !gems.GemItems().empty() ? &gems : nullptr,
        .Reward = &reward,
        .IsOnline = Data::Hourglass::CanCheck(),
    };
    Show();
    if (shouldAutoShowPack && offers.Standard) AutoShowPack();
    return cheaper ? cheaper->end - Data::Hourglass::ProjectedNow() : TimeSpan::FromHours(3);
}

void ValuePackManager::Show()
{
    ValueOfferView& view = *ValueOfferView::instance;
    if (view.IsVisible()) view.UpdateContent(offers);
    UpdateButton(view.IsLookedAt());
    if (ValuePackShopItem* card = ValuePackShopItem::instance.Get()) card->UpdateContent(offers.Standard);
}

// Not while the player reads something else: then it waits for the next look.
void ValuePackManager::AutoShowPack()
{
    constexpr const char* ShownOn = "vpds"; // a day of the month
    const ValuePackSettings& pack = offers.Standard->settings;
    const int today = Data::Hourglass::ProjectedNow().Day();
    const bool isQuiet = LaborTrackerView::IsDone() && !GameNavigation::Count() && Game::TutorialCanOpen("buyer_pack");
    if (!isQuiet || !pack.hasDiscount || !pack.isDiscounted || Collection::TryGetInt(ShownOn) == today) return;
    Collection::TrySetInt(ShownOn, today);
    View(*offers.Standard);
}

// What is new since the player last looked, counts on the button.
static int CountNew(const std::string& kind, const std::string& offer, bool seen)
{
    std::string key = "btn_seen_" + kind + "_value";
    if (offer.empty()) return 0;
    if (seen) Collection::TrySetString(key, offer);
    return Collection::TryGetString(key) != offer;
}

void ValuePackManager::UpdateButton(bool seen)
{
    std::string day = std::to_string(reward.Data().timestamp);
    int count = CountNew("standard", offers.Standard ? offers.Standard->settings.name : "", seen) +
                CountNew("daily", offers.Daily && !daily.IsBought() ? day : "", seen) + CountNew("gems", offers.Gems ? day : "", seen) +
                !reward.State().isCollected;
    std::vector<Sprite*> signs = {Collection::GetIcon("offer_post")}; // the bell, for the parcels of the day
    for (const ValuePackData* offer : {offers.Standard, static_cast<ValuePackData*>(offers.Gems)})
        if (offer && !seen) signs.push_back(Collection::GetIcon("offer_" + offer->icon));
    ValuePackButton::instance->UpdateContent(std::move(signs), count);
}

void ValuePackManager::ShowOfferView()
{
    if (!isInitialized) return;
    ValueOfferView::instance->UpdateContent(offers);
    ValueOfferView::instance->Show();
    UpdateButton(true);
}

void ValuePackManager::View(ValuePackData& pack)
{
    ValuePackView::instance->Show(pack);
}

// ---- What was bought ----

ValuePackData* ValuePackManager::GetValuePackBySku(std::string_view sku)
{
    auto found = std::ranges::find_if(catalog, [sku](const ValuePackData* pack) { return std::ranges::count(pack->SkuList(), sku) > 0; });
    return found == catalog.end() ? nullptr : *found;
}

ValuePackData* ValuePackManager::GetValuePackByName(std::string_view name)
{
    auto found = std::ranges::find(catalog, name, [](const ValuePackData* pack) -> std::string_view { return pack->settings.name; });
    return found == catalog.end() ? nullptr : *found;
}

void ValuePackManager::Buy(ValuePackData& pack, ValuePackUseType from)
{
    BillingManager* store = BillingManager::instance.Get();
    if (!store || pack.Sku().empty()) return;
    pack.UseType = from;
    store->Purchase(pack.Sku());
}

bool ValuePackManager::OnPurchase(std::string_view sku)
{
    ValuePackData* pack = GetValuePackBySku(sku);
    if (!pack) return false;
    pack->settings.ReadSettings(); // it may come before anything was offered in this game
    pack->OnPurchase(std::string(sku));
    Log::Info("this value pack is bought: " + pack->settings.ToString());
    Welcome(*pack);
    if (!isInitialized) return true;
    schedule.TryToResetTimers(true);
    UpdateContent();
    return true;
}

// When the player has bought a person's pack from one of our windows, that person comes ashore before their eyes.
void ValuePackManager::Welcome(ValuePackData& pack)
{
    ValuePackUseType use = std::exchange(pack.UseType, ValuePackUseType::NONE);
    if (use == ValuePackUseType::NONE || !pack.Person()) return;
    ValuePackShopItem* card = ValuePackShopItem::instance.Get();
    if (use == ValuePackUseType::BUY_FROM_SHOP_ITEM && card && card->Object->IsShown()) return card->StartBuyAnimation(pack.Person());
    ValueOfferView& view = *ValueOfferView::instance;
    if (view.IsVisible()) GameNavigation::Back(view.Object);
    DialogNewCharacterUnlocked::Animate(pack.Person(), ValuePackButton::instance->Object);
}

}
