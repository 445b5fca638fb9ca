#include "shop/offers/DailyRewardItemView.h"

#include "content/language/Localization.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/shop/DailyReward.h"
#include "rules/work/Hourglass.h"
#include "shop/offers/Parcels.h"
#include "ui/game/Game.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;

void DailyRewardItemView::SetData(DailyReward* reward, bool isOnline)
{
    data = reward;
    online = isOnline;
    Object->SetActive(data && data->State().isActive);
    Refresh();
}

void DailyRewardItemView::Refresh()
{
    if (!data || flow.IsRunning()) return;
    constexpr int Day = 741;
    DailyRewardState state = data->State();
    int day = state.days + !state.isCollected;
    dayText->SetText(Localization::Format(Day, {std::to_string(day)}));
    rewardTypeText->SetText(Parcels::NameOf(state.currentReward));
    closed->SetActive(online && !state.isCollected);
    opened->SetActive(state.isCollected);
    nextRewardText->Object->SetActive(online);
    goOnline->SetActive(!online);
    ShowPack(state.isCollected);
    ShowDays();
    Jump(online && !state.isCollected);
}

void DailyRewardItemView::ShowPack(bool isOpen)
{
    const DailyRewardState state = data->State();
    pack->Override = Parcels::PictureOf(state.currentReward, isOpen);
    nextRewardImage->Override = Parcels::PictureOf(state.nextReward);
}

void DailyRewardItemView::ShowDays()
{
    const DailyRewardContent& content = data->Content();
    int place = data->State().place;
    for (int i = 0; Image * day : days)
    {
        day->Object->SetActive(i < content.Count());
        day->Picture = dayMarks[size_t(content.GetReward(i))];
        day->Color.A = i < place ? 0.4f : 1;
        if (i++ == place) today->SetWorldPosition(day->Object->WorldPosition());
    }
}

// ---- It is opened ----

void DailyRewardItemView::OnCollect()
{
    std::optional<Data::ItemModifier> reward = data && !flow.IsRunning() ? data->Collect() : std::nullopt;
    if (!reward) return;
    Game::ScheduleAutoSave();
    Jump(false);
    Run(flow, Open(*reward));
    if (data->OnComplete) data->OnComplete(); // now: the player may leave before it has flown
}

Routine DailyRewardItemView::Open(Data::ItemModifier reward)
{
    closed->SetActive(false);
    ShowPack(true);
    Tweens::PunchScale(pack->Object, {0.15f, 0.15f}, 0.4f, 6);
    constexpr int Most = 5;
    Parcels::Fly(reward, pack->Object, std::clamp(int(std::floor(reward.Current)), 1, Most));
    co_await Wait(0.3f);
    rewardAmountText->SetText(Parcels::AmountOf(reward));
    opened->SetActive(true);
    Node* amount = rewardAmountText->Object;
    amount->SetScale({0.2f, 0.2f});
    Tweens::Scale(amount, {1, 1}, 0.3f).SetEase(Ease::OutBack);
    co_await Wait(1);
    ShowDays();
}

// ---- What moves by itself ----

void DailyRewardItemView::OnFrame()
{
    constexpr int NextOneIn = 46009;
    if (!data || !opened->IsActive()) return;
    TimeSpan left = data->State().end - Data::Hourglass::ProjectedNow();
    nextRewardText->SetText(Localization::Format(NextOneIn, {DisplayUtil::ToString(left, false, true, false)}));
}

// As long as the parcel is shut, it jumps now and then.
void DailyRewardItemView::Jump(bool on)
{
    if (on && jump.IsRunning()) return;
    jump.Kill();
    pack->Object->SetPosition({});
    if (!on) return;
    jump = Tweens::Sequence(this);
    jump.Interval(5).Append(Tweens::PunchPosition(pack->Object, {0, 5}, 0.5f, 4)).SetLoops(-1);
}

void DailyRewardItemView::OnDisable()
{
    Jump(false);
    rewardAmountText->SetText("");
}

}
