#include "events/seasons/WinterRewardView.h"

#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "events/seasons/WinterRewardViewItem.h"
#include "rules/events/LiveEvents.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float PageHeight = 350, RewardsHeight = 450;

void WinterRewardView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void WinterRewardView::Show()
{
    ClearItems();
    for (const Logic::WinterReward& reward : Logic::LiveEvents::Winter.GetRewards())
    {
        items.push_back(Pool::Named("views").Spawn<WinterRewardViewItem>("WinterRewardViewItem", holder));
        items.back()->Init(reward);
    }
    SetPage(0);
    Grow(PageHeight);
}

void WinterRewardView::OnHideEnd()
{
    ClearItems();
    DialogView::OnHideEnd();
}

void WinterRewardView::ClearItems()
{
    for (WinterRewardViewItem* item : items) Pool::Named("views").Return(item->Object);
    items.clear();
}

void WinterRewardView::OnNextClick()
{
    if (state == DialogState::OPEN) SetPage(page + 1);
}

void WinterRewardView::SetPage(size_t id)
{
    page = id;
    for (size_t i = 0; i < pages.size(); ++i) pages[i]->SetActive(i == id);
    const bool isLast = id + 1 == pages.size();
    nextButton->SetActive(!isLast);
    okButton->SetActive(isLast);
    if (isLast) Tweens::Size(Object, {Object->Size().X, RewardsHeight}, 0.3f);
}

}
