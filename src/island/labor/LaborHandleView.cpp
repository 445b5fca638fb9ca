#include "island/labor/LaborHandleView.h"

#include "content/language/Localization.h"
#include "content/records/Assignment.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Labor.h"
#include "engine/draw/clips/Animator.h"
#include "island/labor/LaborRows.h"
#include "island/labor/MechCrew.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "ui/stats/ConfirmStatView.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Logic;

void LaborHandleView::OnModelChange()
{
    Clear();
    HorizontalHandleView::OnModelChange();
}

void LaborHandleView::Refresh()
{
    ShowName();
    auto* place = As<Data::Labor>(model);
    bool isOpen = place && !LockExtension::IsLocked(place);
    int count = isOpen && place->Assignment ? place->Assignment->People.Count() : 0;
    ShowPeople(count, place && place->Type == Data::LaborType::Bird ? PeopleStatType::Bird : PeopleStatType::Person, numOfPeople == 0);
    if (!isOpen || !place->Assignment) return;

    if (place->Type == Data::LaborType::Resource) return ShowWork(place, *mainStats, *changableStats, *laborAnimator);
    laborAnimator->Object->SetActive(false);
    if (place->Type == Data::LaborType::Mech) return ShowMech(place);
    ShowSlots(*changableStats, place, place->Slots, {.OverrideText = fmt::format("{}/{}", count, place->Limit)});
}

// ---- Mechs ----

static bool HasFullCrew(const Data::Labor* place)
{
    return place->Assignment->People.Count() == place->Limit;
}

void LaborHandleView::ShowMech(Data::Labor* place)
{
    const Data::Mech* mech = MechOf(place);
    bool isManned = mech && mech->Crew.Count() == place->Limit;
    bool isAway = PersonExtension::IsBusy(mech) && !PersonExtension::IsHealing(mech);
    ShowSlots(*changableStats, place, place->Slots, {.Interactable = !isManned && !isAway});
    ShowCrewButton(place, mech);
}

void LaborHandleView::ShowCrewButton(const Data::Labor* place, const Data::Mech* mech)
{
    auto* button = mainStats->Get<ConfirmStatView>();
    bool isEmpty = LockExtension::IsLocked(mech), canMove = HasFullCrew(place) && !PersonExtension::IsBusy(mech);
    if (!mech || (!isEmpty && !canMove))
    {
        if (button) mainStats->Remove(button);
        return;
    }
    if (!button)
    {
        button = mainStats->Add<ConfirmStatView>();
        button->button->Clicked.RemoveAll(this);
        button->button->Clicked.Add(this, &LaborHandleView::OnCrewButton);
    }
    constexpr int GetOn = 10379, ClimbIn = 3901, GetOff = 4385, ClimbOut = 6483;
    bool isRidden = mech->Id == "mech_7" || mech->Id == "mech_8";
    button->SetInteractable(canMove);
    if (!canMove)
        button->SetText(fmt::format("{}/{}", place->Assignment->People.Count(), place->Limit), true);
    else if (isEmpty)
        button->SetText(Localization::Get(isRidden ? GetOn : ClimbIn));
    else
        button->SetText(Localization::Get(isRidden ? GetOff : ClimbOut));
}

void LaborHandleView::OnCrewButton()
{
    if (!boardings.Take()) return;
    const auto* place = As<Data::Labor>(model);
    LockExtension::IsLocked(MechOf(place)) ? EnterMech(place) : ExitMech(place);
}

}
