#include "events/pirates/PirateTimer.h"

#include "content/language/Localization.h"
#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "events/pirates/PirateManager.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/pirates/Pirates.h"
#include "rules/places/ExploreFirst.h"
#include "rules/work/Hourglass.h"
#include "ui/messages/ToastView.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

void PirateTimer::OnCreate()
{
    constexpr int NobodyIn = 685;
    card->Clicked.Add(this, [] { ToastView::AddToastMessage(Localization::Get(NobodyIn)); });
    PirateManager::onStateChange.Add(this, &PirateTimer::OnStateChange);
    Object->SetActive(false);
}

void PirateTimer::OnStateChange(const PirateState& state)
{
    bool wasActive = Object->IsActive(), isKnown = Collection::World()->UsePirates, isActive = state.Type == PirateStateType::Active;
    bool hasTime = isActive || state.Type == PirateStateType::Waiting;
    Object->SetActive(isKnown ? hasTime : !Logic::LockExtension::IsLocked(Collection::GetObject(Pirates::OpenedBy)));
    if (!Object->IsActive()) return;
    Object->ToFront(); // markers come onto the map later
    if (!wasActive) TakePlace();
    ship->SetActive(isActive);
    card->Object->SetActive(isKnown && !isActive);
    for (Node* part : {textDescription->Object, textTime->Object, bar->Parent()}) part->SetActive(isKnown);
    condition->Object->SetActive(!isKnown);
    isKnown ? ShowTime(state) : ShowCondition();
}

// Where the marker stands.
void PirateTimer::TakePlace()
{
    constexpr Vec2 Marker{4, -40};
    const Data::Slot* slot = Logic::SlotExtension::GetSlotByOwnerId(Collection::GetObject(Pirates::Place));
    if (slot) Object->SetPosition(Marker + Vec2{slot->PosX + slot->SizeX / 2, slot->PosY - slot->SizeY / 2});
}

void PirateTimer::ShowTime(const PirateState& state)
{
    constexpr int BackIn = 577, LeavingIn = 578;
    bool isActive = state.Type == PirateStateType::Active;
    TimeSpan left = (isActive ? state.Visit.End : state.Visit.Return) - Data::Hourglass::ProjectedNow();
    TimeSpan whole = (isActive ? state.Visit.End : state.Visit.Return) - state.Visit.Start;
    textDescription->SetText(Localization::Get(isActive ? LeavingIn : BackIn));
    textTime->SetText(DisplayUtil::ToString(left, true, true, true));
    float share = whole.Ticks > 0 ? std::clamp(float(left.TotalSeconds() / whole.TotalSeconds()), 0.f, 1.f) : 0;
    bar->SetAnchors({0, 0}, {share, 1});
}

void PirateTimer::ShowCondition()
{
    condition->SetText(Logic::ExploreFirst(Pirates::OpenedBy));
}

}
