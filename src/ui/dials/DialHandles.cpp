#include "ui/dials/DialHandles.h"

#include "content/records/Assignment.h"
#include "content/records/DescriptionInfo.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/shop/WorkRush.h"
#include "ui/stats/PeopleStatView.h"
#include "ui/stats/RushStatView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;

void BasicHandleView::Init()
{
    Clear();
    mainStats.emplace(statsContainer);
    changableStats.emplace(statsContainer);
}

void BasicHandleView::Clear()
{
    if (mainStats) mainStats->Clear();
    if (changableStats) changableStats->Clear();
}

void BasicHandleView::OnPointerDown(PointerEvent& pointer)
{
    if (onDown) onDown(pointer);
}

void BasicHandleView::BounceBack()
{
    Tweens::Complete(Object, false);
    Tweens::PunchPosition(Object, bounceBackDistance, bounceBackDuration);
}

void BasicHandleView::ShowHandleTitle()
{
    if (!handleTitle) return;
    handleTitle->SetActive(true);
    Tweens::Kill(handleTitle);
    Tweens::MoveY(handleTitle, isTitleBelow ? 2 : -2, 0.3f).SetDelay(0.7f).SetEase(Ease::OutBack);
}

void BasicHandleView::HideHandleTitle()
{
    if (!handleTitle) return;
    Tweens::Kill(handleTitle);
    Tweens::MoveY(handleTitle, isTitleBelow ? -15 : 15, 0.3f).SetEase(Ease::InBack).OnEnd(this, [this] { handleTitle->SetActive(false); });
}

// ---- Finishing the work for gems ----

void BasicHandleView::OnFrame()
{
    if (model && rushButton) rushButton->ShowWhile(CanRush());
}

bool BasicHandleView::CanRush() const
{
    return LocationExtension::IsBusyWorking(model);
}

void BasicHandleView::OnModelChange()
{
    if (!model || !rushButton) return;
    rushButton->Offer(model, [this] { return WorkRush::PriceOf(model); }, [this](const Data::ItemModifier& price) { OnRush(price); });
}

void BasicHandleView::OnRush(const Data::ItemModifier& price)
{
    WorkRush::Finish(model, price);
}

// ---- With an icon and a badge ----

Node* HorizontalHandleView::AnimationTarget() const
{
    return icon->Object;
}

void HorizontalHandleView::Init()
{
    BasicHandleView::Init();
    peopleView->Init();
    numOfPeople = 0;
}

void HorizontalHandleView::OnModelChange()
{
    BasicHandleView::OnModelChange();
    for (Image* image : {icon, iconShadow})
    {
        if (!image) continue;
        image->Picture = Data::Collection::GetIcon(model);
        image->SetNativeSize();
    }
}

void HorizontalHandleView::ShowName()
{
    if (name) name->SetText(model && model->DescriptionInfo ? model->DescriptionInfo->Title.View() : "");
}

void HorizontalHandleView::Refresh()
{
    ShowName();
    if (!LocationExtension::IsOccupied(model) || LocationExtension::IsDoneWorking(model)) return peopleView->Object->SetActive(false);
    int count = model->Assignment->People.Count();
    ShowPeople(count, PeopleStatType::Person, count != numOfPeople);
}

void HorizontalHandleView::ShowPeople(int count, PeopleStatType type, bool pops)
{
    Node* badge = peopleView->Object;
    badge->SetActive(count > 0);
    numOfPeople = count;
    if (count == 0) return;
    peopleView->SetText(count, type);
    if (!pops) return;
    Tweens::Kill(badge);
    badge->SetScale({1, 1});
    Tweens::PunchScale(badge, {-0.4f, -0.4f}, 0.25f).SetDelay(0.2f).SetEase(Ease::OutBack);
}

}
