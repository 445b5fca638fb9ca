#include "island/forage/ForageView.h"

#include "content/records/DescriptionInfo.h"
#include "island/forage/ForageDialView.h"
#include "island/forage/SpotRows.h"
#include "ui/game/Game.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/TimeStatView.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

void ForageView::Init()
{
    SideLocationView::Init();
    amountStatView = mainStats->Add<AmountStatView>();
    timeStatView = mainStats->Add<TimeStatView>();
}

void ForageView::SelectThis()
{
    ForageDialView* dial = GameMember::Find<ForageDialView>();
    if (!dial || !Game::TutorialCanSelect(model->Id.View())) return;
    dial->Select(this);
    dial->Focus(this);
}

void ForageView::OnModelChange()
{
    SideLocationView::OnModelChange();
    if (const ForageDialView* dial = GameMember::Find<ForageDialView>())
    {
        amountStatView->SetFullSprite(dial->fullSprite);
        timeStatView->SetFullSprite(dial->fullSprite);
    }
    ShowSpot(*model, *changableStats, *amountStatView, *timeStatView);
}

void ForageView::Refresh()
{
    SideLocationView::Refresh();
    DisplayUtil::WriteName(*nameTxt, Name());
    amountStatView->SetAmount(model->Amount);
    amountStatView->SetFutureAmount(Logic::LocationExtension::SkillAtWork(model, Data::SkillType::Forage));
    timeStatView->SetTime(model);
}

std::string_view ForageView::Name() const
{
    return model->DescriptionInfo ? model->DescriptionInfo->Title.View() : "";
}

}
