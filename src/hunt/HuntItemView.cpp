#include "hunt/HuntItemView.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/letters/Label.h"
#include "hunt/HuntManager.h"
#include "rules/work/Hourglass.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

using namespace Engine;
using enum Logic::HuntStateType;

void HuntItemView::OnEnable()
{
    HuntManager::onStateChange.Add(this, &HuntItemView::SetState);
    SetState(HuntManager::GetState());
}

void HuntItemView::OnDisable()
{
    HuntManager::onStateChange.RemoveAll(this);
}

void HuntItemView::SetState(const Logic::HuntState& state)
{
    constexpr int GoOnline = 677;
    constexpr float Short = 72, Long = 112; // of what stands below the stamp
    if (!state.Data) return;
    bool isAtHome = state.Type == Active || state.Type == Over, isKnown = state.Type != None;
    image->Picture = isAtHome ? fight : discover;
    for (Node* each : {enemyImage->Object, leftFlame, rightFlame}) each->SetActive(isAtHome);
    if (isAtHome)
    {
        enemyImage->Picture = Data::Collection::GetIcon(state.Data->Enemy.Id);
        enemyImage->SetNativeSize();
    }
    timerIcon->SetActive(isKnown);
    timerText->Object->Parent()->SetSize({isKnown ? Short : Long, timerIcon->Size().Y});
    timerText->SetText(isKnown ? DisplayUtil::ToString(state.TimeRemaining, true, true, true)
                               : DisplayUtil::ToUpper(Localization::Get(GoOnline)));
}

void HuntItemView::Refresh()
{
    FindSlot();
    ShowSelector();
    ShowPeople();
}

void HuntItemView::OnPointerDown(PointerEvent& event)
{
    if (Data::Hourglass::IsEnforced()) ExploreView::OnPointerDown(event);
}

void HuntItemView::OnPointerClick(PointerEvent& event)
{
    if (Data::Hourglass::IsEnforced()) ExploreView::OnPointerClick(event);
}

}
