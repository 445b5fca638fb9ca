#include "shop/offers/DailyRewardView.h"

#include "content/language/Localization.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/shop/DailyRewardContent.h"
#include "shop/offers/Parcels.h"
#include "ui/game/Game.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

void DailyRewardView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void DailyRewardView::Show(int day, DailyRewardType current, DailyRewardType next)
{
    constexpr int Day = 665, Next = 666;
    constexpr float Height = 250;
    type = current;
    dayText->SetText(fmt::format("{}: {}", Localization::Get(Day), day + 1));
    rewardTypeText->SetText(Parcels::NameOf(current));
    nextRewardText->SetText(Localization::Get(Next) + ":");
    nextRewardImage->Override = Parcels::PictureOf(next);
    pack->Override = Parcels::PictureOf(current);
    collectButton->Object->SetActive(true);
    rewardAmountText->Object->SetActive(false);
    Grow(Height);
}

void DailyRewardView::OnCollect()
{
    if (!Reward || state != DialogState::OPEN) return;
    Run(flow, Open(std::exchange(Reward, nullptr)(type)));
}

// It belongs to the player at once; what follows is only to be seen.
Routine DailyRewardView::Open(Data::ItemModifier reward)
{
    constexpr int Icons = 5;
    Logic::ItemExtension::Change(reward.Item, {.Current = reward.Current}, Logic::ResourceChangeType::Gain, "DailyReward", "DailyReward");
    Game::ScheduleAutoSave();
    rewardAmountText->SetText(Parcels::AmountOf(reward));
    collectButton->Object->SetActive(false);
    Parcels::Fly(reward, pack->Object, Icons);
    pack->Override = Parcels::PictureOf(type, true);
    Tweens::PunchScale(pack->Object, {0.15f, 0.15f}, 0.4f, 6);
    co_await Wait(0.5f);
    rewardAmountText->Object->SetActive(true);
    co_await Wait(1.5f);
    if (state == DialogState::OPEN) Hide();
}

void DailyRewardView::OnHideEnd()
{
    flow.Stop();
    DialogView::OnHideEnd();
}

}
