#include "shop/offers/DailyRewardItemView.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/shop/DailyReward.h"
#include "rules/work/Hourglass.h"
#include "shop/PeopleButton.h"
#include "shop/ResourceListView.h"
#include "ui/game/Game.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr std::array<const char*, 3> Names = {"common", "rare", "epic"};

void DailyRewardItemView::SetData(DailyReward* reward)
{
    data = reward;
    Object->SetActive(data && data->State().isActive);
    Refresh();
}

void DailyRewardItemView::Refresh()
{
    if (!data || flow.IsRunning()) return;
    constexpr int Day = 741, Common = 662;
    DailyRewardState state = data->State();
    int day = state.days + !state.isCollected;
    dayText->SetText(Localization::Format(Day, {std::to_string(day)}));
    rewardTypeText->SetText(Localization::Get(Common + int(state.currentReward)));
    closed->SetActive(!state.isCollected);
    opened->SetActive(state.isCollected);
    ShowPack(state.isCollected);
    ShowDays();
    Jump(!state.isCollected);
}

void DailyRewardItemView::ShowPack(bool isOpen)
{
    const DailyRewardState state = data->State();
    const std::string shown = std::string("parcel_") + Names[size_t(state.currentReward)];
    pack->Override = Data::Collection::GetIcon(isOpen ? shown + "_open" : shown);
    nextRewardImage->Override = Data::Collection::GetIcon(std::string("parcel_") + Names[size_t(state.nextReward)]);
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
}

// Where a won thing flies to.
static Node* PlaceOf(Data::Item* item)
{
    ResourceListView* stocks = GameMember::Find<ResourceListView>();
    if (ResourceView* stock = stocks ? stocks->GetView(As<Data::Resource>(item)) : nullptr) return stock->AnimationTarget();
    auto* part = As<Data::Part>(item);
    if (part && part->Type == Data::PartType::Sock && DailyRewardItemView::PlaceOfSocks) return DailyRewardItemView::PlaceOfSocks.Get();
    return PeopleButton::instance ? PeopleButton::instance->AnimationTarget : nullptr;
}

void DailyRewardItemView::Fly(const Data::ItemModifier& reward)
{
    constexpr int Most = 5;
    Node* target = PlaceOf(reward.Item);
    int icons = std::clamp(int(std::floor(reward.Current)), 1, Most);
    if (target) AnimationSequence::AnimateIconNoQueue(reward.Item, pack->Object, target, icons, 0, true);
}

Routine DailyRewardItemView::Open(Data::ItemModifier reward)
{
    closed->SetActive(false);
    ShowPack(true);
    Tweens::PunchScale(pack->Object, {0.15f, 0.15f}, 0.4f, 6);
    Fly(reward);
    co_await Wait(0.3f);
    rewardAmountText->SetText(fmt::format("+{} {}", DisplayUtil::Format(int(std::floor(reward.Current))),
                                          DisplayUtil::ToString(Data::Collection::GetIcon(reward.Item))));
    opened->SetActive(true);
    Node* amount = rewardAmountText->Object;
    amount->SetScale({0.2f, 0.2f});
    Tweens::Scale(amount, {1, 1}, 0.3f).SetEase(Ease::OutBack);
    co_await Wait(1);
    ShowDays();
    if (data->OnComplete) data->OnComplete();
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
