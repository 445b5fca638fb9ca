#include "island/labor/LaborView.h"

#include "content/records/DescriptionInfo.h"
#include "engine/draw/clips/Animator.h"
#include "island/labor/LaborDialView.h"
#include "island/labor/LaborRows.h"
#include "island/labor/MechCrew.h"
#include "rules/helpers/LockExtension.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

void LaborView::SelectThis()
{
    LaborDialView* dial = GameMember::Find<LaborDialView>();
    if (!dial) return;
    dial->Refresh();
    dial->Select(this);
    dial->Focus(this);
}

void LaborView::Refresh()
{
    SideLocationView::Refresh();
    if (Logic::LockExtension::IsLocked(model) || !Object->IsShown()) return;
    DisplayUtil::WriteName(*nameTxt, model->DescriptionInfo ? model->DescriptionInfo->Title.View() : "");
    ShowLabor();
}

void LaborView::ShowLabor()
{
    ShowWork(model, *mainStats, *changableStats, *laborAnimator);
}

void MechAssemblyView::EnterMech()
{
    ThornwakeIsland::EnterMech(model);
}

void MechAssemblyView::ExitMech()
{
    ThornwakeIsland::ExitMech(model);
}

void BirdCageView::ShowLabor()
{
    int birds = model->Assignment ? model->Assignment->People.Count() : 0;
    people->SetActive(birds > 0);
    ShowSlots(*changableStats, model, 1, {.OverrideText = fmt::format("{}/{}", birds, model->Limit)});
}

}
