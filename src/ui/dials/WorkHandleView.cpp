#include "ui/dials/WorkHandleView.h"

#include "engine/draw/Particles.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/managers/Dial.h"
#include "ui/dials/AnyDialView.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/RushStatView.h"
#include "ui/stats/TimeStatView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Logic;

void WorkHandleView::Init()
{
    HorizontalHandleView::Init();
    amountStatView = mainStats->Add<AmountStatView>();
    timeStatView = mainStats->Add<TimeStatView>();
    timeStatView->RushEnd.Add(this, &WorkHandleView::RushEnded);
    rushButton = mainStats->Add<RushStatView>();
}

void WorkHandleView::OnModelChange()
{
    HorizontalHandleView::OnModelChange();
    timeStatView->EndRush(); // the place that was shown before was the one finished for gems
    timeStatView->ResetTickTime();
    amountStatView->SetAmount(nullptr); // the old amount may belong to a game that has gone; Refresh sets the new place's
    const AnyDialView* dial = GameMember::DialAt(DialOf(model));
    if (!dial) return;
    amountStatView->SetFullSprite(dial->fullSprite);
    timeStatView->SetFullSprite(dial->fullSprite);
}

void WorkHandleView::Refresh()
{
    HorizontalHandleView::Refresh();
    if (!model) return;
    amountStatView->SetAmount(model->Amount);
    amountStatView->SetFutureAmount(LocationExtension::SkillAtWork(model, skill));
}

void WorkHandleView::OnFrame()
{
    HorizontalHandleView::OnFrame();
    if (model) timeStatView->SetTime(model);
}

void WorkHandleView::OnPersonCardHover(Data::Person* person)
{
    float more = PersonExtension::CurrentSkill(person, skill);
    amountStatView->SetFlickering(more != 0);
    amountStatView->SetFutureAmount(LocationExtension::SkillAtWork(model, skill) + more);
}

// ---- Finished for gems ----

bool WorkHandleView::IsRushing() const
{
    return timeStatView->Rushing();
}

void WorkHandleView::OnRush(const Data::ItemModifier& price)
{
    timeStatView->Rush();
    if (rushParticleSystem) rushParticleSystem->Play();
    HorizontalHandleView::OnRush(price);
}

void WorkHandleView::RushEnded()
{
    if (rushParticleSystem) rushParticleSystem->Stop();
    if (rushEndParticleSystem) rushEndParticleSystem->Play();
    Refresh();
}

}
