#include "island/labor/LaborRows.h"

#include "content/records/Assignment.h"
#include "content/records/game/World.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/draw/clips/Animator.h"
#include "island/labor/LaborDialView.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "ui/stats/ItemStatViews.h"
#include "ui/stats/PersonSlotStatView.h"
#include "ui/stats/Stats.h"

namespace ThornwakeIsland
{

using namespace Logic;

void ShowSlots(Stats& slots, Data::Labor* place, int count, const SlotStyle& style)
{
    const Data::Assignment* work = place->Assignment;
    while (slots.Count() > count) slots.Remove(0);
    for (int i = 0; i < count; ++i)
    {
        auto* slot = slots.Get<PersonSlotStatView>(i);
        if (!slot) slot = slots.Add<PersonSlotStatView>();
        Data::Person* person = work && i < work->People.Count() ? work->People[i] : nullptr;

        slot->UseTime = style.UseTime;
        slot->ShowTime = LaborDialView::ShowTime();
        slot->OverrideText = style.OverrideText;
        slot->button->Interactable = style.Interactable;
        slot->SetModel(person);
        if (!person) continue;
        slot->onClick = [place](Data::Person* who) { Work::Remove(place, who); };
    }
}

void ShowWork(Data::Labor* place, Stats& production, Stats& slots, Engine::Animator& animator)
{
    if (production.Count() == 0)
    {
        production.Add<GainTitleStatView>();
        production.Add<LaborProductionStatView>();
        production.Add<SpacerStatView>();
    }
    production.Get<LaborProductionStatView>()->SetItemModifier(*LocationExtension::Calculate(place, Data::Hourglass::ProjectedNow()));
    ShowSlots(slots, place, place->Slots, {.UseTime = true});

    animator.Object->SetActive(place->Assignment && !place->Assignment->People.IsEmpty());
    animator.Speed = BaseExtension::IsActive(Data::Collection::World()->BottleEffect) ? 3 : 1.5f;
}

}
