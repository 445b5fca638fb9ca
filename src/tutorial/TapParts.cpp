#include "tutorial/TapParts.h"

#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/core/Time.h"
#include "engine/input/ScrollView.h"
#include "island/build/BuildTabView.h"
#include "island/heal/RehabView.h"
#include "island/map/ExploreMapView.h"
#include "island/map/ExploreView.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/shop/ShopManager.h"
#include "shell/game/Game.h"
#include "shop/Purchase.h"
#include "shop/ShopCategoryView.h"
#include "shop/ShopView.h"
#include "shop/tiles/PersonShopItemView.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/DialHandles.h"

#include <cmath>

namespace ThornwakeIsland
{

using Data::Collection;
using Engine::Node;

// ---- The map ----

bool SelectExploreTutorialPart::CheckEndCondition()
{
    const ExploreMapView* map = Game::ExploreView();
    return !map || IsGone(Collection::GetObject<Data::Explore>(tutorialActionId), tutorialActionId) ||
           (map->CurrentModel() && map->CurrentModel()->Id == tutorialActionId);
}

TutorialHint SelectExploreTutorialPart::Hint()
{
    const ExploreMapView& map = *Game::ExploreView();
    if (!map.IsOpen()) return {map.HandleView() ? map.HandleView()->AnimationTarget() : nullptr, false, messageStepId};
    const auto* marker = map.Get(Collection::GetObject<Data::Explore>(tutorialActionId));
    return {marker ? marker->Object : nullptr, false, messageTranslationId};
}

// ---- The castaways' page ----

bool OpenRehabTutorialPart::IsShopOpen()
{
    return Game::ShopView() && Game::ShopView()->IsOpen();
}

bool OpenRehabTutorialPart::IsOnPeople()
{
    return Game::ShopView()->IsOpen(Data::ShopItemType::Person);
}

const Node* OpenRehabTutorialPart::Button()
{
    if (GameNavigation::Count()) return nullptr; // it lies behind what is open
    return Game::RehabView() ? Game::RehabView()->AnimationTarget() : nullptr;
}

const Node* OpenRehabTutorialPart::Tab()
{
    return Game::ShopView()->personCategory->tab->Object;
}

bool OpenRehabTutorialPart::CheckEndCondition()
{
    rehabOpened |= IsShopOpen();
    return rehabOpened && !IsShopOpen();
}

TutorialHint OpenRehabTutorialPart::Hint()
{
    if (!IsShopOpen()) return {Button(), false, messageStepId};
    return {IsOnPeople() ? Game::ShopView()->Object->Find("close") : Tab(), false, messageTranslationId};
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
    constexpr double Opening = 1.5; // so long the list is led to the card; then it is the player's
    if (!IsShopOpen() || !IsOnPeople())
    {
        openUntil = Engine::Time::Now() + Opening;
        return {IsShopOpen() ? Tab() : Button(), false, messageStepId};
    }
    const PersonShopItemView* tile = Game::ShopView()->PersonTile(shopItemId);
    if (!tile) return {};
    auto* list = tile->Object->GetAbove<Engine::ScrollView>();
    if (list && Engine::Time::Now() < openUntil) list->Reveal(*tile->Object);
    return {tile->AnimationTarget(), false, buyPersonMessageId};
}

}
