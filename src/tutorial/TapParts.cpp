#include "tutorial/TapParts.h"

#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/core/Time.h"
#include "engine/input/ScrollView.h"
#include "island/forage/ForageDialView.h"
#include "island/heal/RehabView.h"
#include "island/map/ExploreMapView.h"
#include "island/map/ExploreView.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/shop/ShopManager.h"
#include "rules/shop/WorkRush.h"
#include "shop/Purchase.h"
#include "shop/ShopCategoryView.h"
#include "shop/ShopView.h"
#include "shop/tiles/PersonShopItemView.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/DialHandles.h"
#include "ui/stats/RushStatView.h"
#include "ui/views/BuildTabView.h"
#include "ui/views/GameMember.h"

#include <cmath>

namespace ThornwakeIsland
{

using Data::Collection;
using Engine::Node;

// ---- The map, and the strip ----

template<class Dial> static bool IsChosen(const Dial* dial, std::string_view place)
{
    return !dial || (dial->CurrentModel() && dial->CurrentModel()->Id == place);
}

// First what opens the dial, and then the place in it.
template<class Place, class Dial> static TutorialHint WayTo(std::string_view place, const Dial& dial, int closed, int open)
{
    if (!dial.IsOpen()) return {dial.HandleView() ? dial.HandleView()->AnimationTarget() : nullptr, false, closed};
    const auto* card = dial.Get(Collection::GetObject<Place>(place));
    return {card ? card->Object : nullptr, false, open};
}

bool SelectExploreTutorialPart::CheckEndCondition()
{
    return IsGone(Collection::GetObject<Data::Explore>(tutorialActionId), tutorialActionId) ||
           IsChosen(GameMember::Find<ExploreMapView>(), tutorialActionId);
}

TutorialHint SelectExploreTutorialPart::Hint()
{
    return WayTo<Data::Explore>(tutorialActionId, *GameMember::Find<ExploreMapView>(), messageStepId, messageTranslationId);
}

// What has been gathered already needn't be chosen.
bool SelectForageTutorialPart::CheckEndCondition()
{
    const auto* spot = Collection::GetObject<Data::Forage>(tutorialActionId);
    return IsGone(spot, tutorialActionId) || Logic::BaseExtension::IsFull(spot->Amount) ||
           IsChosen(GameMember::Find<ForageDialView>(), tutorialActionId);
}

TutorialHint SelectForageTutorialPart::Hint()
{
    return WayTo<Data::Forage>(tutorialActionId, *GameMember::Find<ForageDialView>(), messageStepId, messageTranslationId);
}

// ---- Gems instead of time ----

bool RushTutorialPart::CheckEndCondition()
{
    const auto* site = Collection::GetObject<Data::Explore>(tutorialActionId);
    if (IsGone(site, tutorialActionId) || !Logic::LocationExtension::IsBusyWorking(site)) return true;
    std::optional<Data::ItemModifier> price = WorkRush::PriceOf(site);
    return !price || !ShopManager::CanPay(Logic::ItemExtension::ToMissingItem(*price));
}

TutorialHint RushTutorialPart::Hint()
{
    const ExploreMapView* map = GameMember::Find<ExploreMapView>();
    const RushStatView* button = map && !map->IsOpen() ? map->HandleView()->RushButton() : nullptr;
    return {button && button->IsShown() ? button->iconImage->Object : nullptr, false, messageTranslationId}; // beside the price
}

// ---- The castaways' page ----

bool OpenRehabTutorialPart::IsShopOpen()
{
    return GameMember::Find<ShopView>() && GameMember::Find<ShopView>()->IsOpen();
}

bool OpenRehabTutorialPart::IsOnPeople()
{
    return GameMember::Find<ShopView>()->IsOpen(Data::ShopItemType::Person);
}

const Node* OpenRehabTutorialPart::Button()
{
    if (GameNavigation::Count()) return nullptr; // it lies behind what is open
    return GameMember::Find<RehabView>() ? GameMember::Find<RehabView>()->AnimationTarget() : nullptr;
}

const Node* OpenRehabTutorialPart::Tab()
{
    return GameMember::Find<ShopView>()->personCategory->tab->Object;
}

bool OpenRehabTutorialPart::CheckEndCondition()
{
    const auto* person = Collection::GetObject<Data::Person>(personId);
    if (!Logic::PersonExtension::IsDead(person) && !Logic::PersonExtension::IsHealing(person)) return true;
    rehabOpened |= IsShopOpen();
    return rehabOpened && !IsShopOpen();
}

TutorialHint OpenRehabTutorialPart::Hint()
{
    if (!IsShopOpen()) return {Button(), false, messageStepId};
    if (!IsOnPeople()) return {Tab(), false, messageStepId};
    return {GameMember::Find<ShopView>()->Object->Find("close"), false, messageTranslationId};
}

void BuyPersonPart::Begin()
{
    OnBuying.Add(this, &BuyPersonPart::GiveWhatIsShort);
}

void BuyPersonPart::GiveWhatIsShort(const Data::ShopItem& bought)
{
    const Logic::ShopCostGain* offer = bought.Id == shopItemId ? ShopManager::Get(&bought) : nullptr;
    if (!offer || !offer->CostItemModifier || !offer->CostItemModifier->Item) return;
    Data::Item* gem = offer->CostItemModifier->Item;
    float missing = std::abs(offer->CostItemModifier->Current) - gem->Amount->Current();
    if (missing > 0) Logic::ItemExtension::Change(gem, {.Current = missing}, Logic::ResourceChangeType::Gain, "Tutorial", shopItemId);
}

bool BuyPersonPart::CheckEndCondition()
{
    const auto* person = Collection::GetObject<Data::Person>(personId);
    return IsGone(person, personId) || !Logic::LockExtension::IsLocked(person);
}

TutorialHint BuyPersonPart::Hint()
{
    constexpr double Opening = 1.5; // seconds in which the list is moved to the card; then the player may move it
    if (!IsShopOpen() || !IsOnPeople())
    {
        openUntil = Engine::Time::Now() + Opening;
        return {IsShopOpen() ? Tab() : Button(), false, messageStepId};
    }
    const PersonShopItemView* tile = GameMember::Find<ShopView>()->PersonTile(shopItemId);
    if (!tile) return {};
    auto* list = tile->Object->GetAbove<Engine::ScrollView>();
    if (list && Engine::Time::Now() < openUntil) list->Reveal(*tile->Object);
    return {tile->AnimationTarget(), false, buyPersonMessageId};
}

}
