#include "island/forage/ForageDialView.h"

#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "engine/input/ScrollView.h"
#include "island/forage/StackableForageView.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/managers/ForageManager.h"
#include "story/fight/Potions.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::Collection;

void ForageDialView::OnCreate()
{
    HorizontalDialView::OnCreate();
    GameMember::Join(Place::ForageView, this);
    static auto spots = [] { return GameMember::Find<ForageDialView>(); };
    Potions::CanHeal = [] { return spots() && spots()->CanHeal(); };
    Potions::Count = [] { return spots() ? spots()->PotionCount() : 0; };
    Potions::Current = [] { return spots() ? spots()->CurrentPotion() : nullptr; };
}

void ForageDialView::Init()
{
    HorizontalDialView::Init();
    Collection::OnAdded.Add(this, &ForageDialView::OnAdded);
    Collection::OnRemoved.Add(this, &ForageDialView::OnRemoved);
}

// ---- Spots come and go ----

void ForageDialView::OnAdded(Data::Base* object)
{
    if (Is<Data::Forage>(object)) Load();
}

void ForageDialView::OnRemoved(Data::Base* object)
{
    auto* spot = As<Data::Forage>(object);
    if (!spot) return;
    if (spot == currentModel) Select();
    Drop(spot);
    Load();
}

bool ForageDialView::CreationChecker(Data::Forage* spot)
{
    if (LockExtension::IsLocked(spot)) return false;
    return LocationExtension::HasConsumables(spot) ? !BaseExtension::IsEmpty(spot->ItemAmount) : !BaseExtension::IsFull(spot->Amount);
}

// ---- Potions share a card ----

static bool IsPotion(const Data::Forage* spot)
{
    return BuffHelper::HealTypeOf(*spot) == BuffHelper::HealType::Potion;
}

void ForageDialView::Add(Data::Forage* spot)
{
    if (!IsPotion(spot)) return HorizontalDialView::Add(spot);
    if (Get(spot)) return;
    if (!stackablePotions)
    {
        stackablePotions = Pool::Named("views").Spawn<StackableForageView>("StackableForageView", containerTransform);
        stackablePotions->Init();
    }
    stackablePotions->Add(spot);
    modelToViewDictionary[spot] = stackablePotions;
}

void ForageDialView::Remove(Data::Forage* spot)
{
    if (stackablePotions && Get(spot) == stackablePotions)
    {
        stackablePotions->Remove(spot);
        if (PotionCount() > 0)
        {
            modelToViewDictionary.erase(spot);
            return;
        }
        stackablePotions = nullptr;
    }
    HorizontalDialView::Remove(spot);
}

void ForageDialView::Remove(ForageView* view)
{
    if (view != stackablePotions || PotionCount() == 1) HorizontalDialView::Remove(view);
}

// Not a potion or a pearl, which would be gone with the next who is dragged there. Only the medicine wants to be taken at once.
Data::Forage* ForageDialView::FirstChoice() const
{
    auto staysThere = [](const ForageView* card)
    {
        const Data::Forage* spot = card->Model();
        return spot->Id == ForageManager::ADAMS_MEDICINE || !spot->ItemAmount || !Is<Data::Buff>(spot->ItemAmount->Item);
    };
    auto first = std::ranges::find_if(viewList, staysThere);
    return first == viewList.end() ? HorizontalDialView::FirstChoice() : (*first)->Model();
}

bool ForageDialView::CanHeal() const
{
    return Collection::World()->UseHeal;
}

int ForageDialView::PotionCount() const
{
    return stackablePotions ? stackablePotions->Count() : 0;
}

Data::Forage* ForageDialView::CurrentPotion() const
{
    return stackablePotions ? stackablePotions->Model() : nullptr;
}

// ---- The strip ----

// The order of the cards: first the medicine for which a sick person waits, then potions, other
// remedies, pearls, meals, tools, hats, and at last all that is gathered.
static int Rank(const ForageView* card)
{
    const Data::Forage* spot = card->Model();
    const Data::Item* item = spot->ItemAmount ? spot->ItemAmount->Item : nullptr;
    if (spot->Id == ForageManager::ADAMS_MEDICINE) return 0;
    if (IsPotion(spot)) return 1;
    if (item && !item->Generated.IsEmpty()) return BuffHelper::IsPearl(*item) ? 3 : 2;
    if (Is<Data::Buff>(item)) return 4;
    if (Is<Data::Tool>(item)) return 5;
    return Is<Data::Hat>(item) ? 6 : 7;
}

void ForageDialView::ProcessViews()
{
    PutInOrder(&Rank, OwnPictures);
}

void ForageDialView::OnContainerStartDrag()
{
    if (Game::TutorialMustSelectInGroup(groupId)) return scrollRect->LetGo(); // a card is to be tapped
    HorizontalDialView::OnContainerStartDrag();
}

// ---- A spot is empty ----

Routine ForageDialView::BurnDelay(float preDelay, float postDelay, float burnDuration)
{
    co_await Wait(preDelay);
    BurnHandle(burnDuration, {0, 40}, Ease::InExpo);
    co_await Wait(postDelay);
}

Routine ForageDialView::CloseHandleForBurn(float preDelay, float postDelay)
{
    TakeHandleAway({-handleHiddenDistance, baseHandleView->Object->Position().Y});
    co_await Wait(preDelay + postDelay);
}

}
