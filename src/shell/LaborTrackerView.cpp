#include "shell/LaborTrackerView.h"

#include "content/language/Localization.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/input/ScrollView.h"
#include "engine/letters/Label.h"
#include "rules/managers/LaborManager.h"
#include "services/ads/RewardedAds.h"
#include "services/ads/RewardedVideo.h"
#include "shell/LaborGainItem.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"
#include "ui/widgets/FirstSight.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float HeightWithoutRows = 178, RowHeight = 62, OfferHeight = 43;
static constexpr Vec2 ListMargins{90, 56}; // above it and below

void LaborTrackerView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
    GameMember::Join(Place::LaborTracker, this);
}

void LaborTrackerView::Show(std::shared_ptr<Logic::LaborGain> gain, std::function<void()> onComplete)
{
    if (!instance) return;
    instance->laborGain = std::move(gain);
    instance->complete = std::move(onComplete);
    const Logic::LaborGain* shown = instance->laborGain.get();
    if (shown && shown->IsWorthTelling() && !shown->IsCollected)
        instance->Show();
    else if (instance->state == DialogState::OPEN)
        instance->Hide();
}

bool LaborTrackerView::IsDone()
{
    const auto* labor = Logic::LaborManager::Instance();
    return !(labor && !labor->Gain()) && !(instance && instance->IsVisible());
}

void LaborTrackerView::Show()
{
    Refresh();
    Grow(Height());
}

float LaborTrackerView::Height() const
{
    constexpr size_t SeenRows = 3;
    return HeightWithoutRows + float(std::min(rows.size(), SeenRows)) * RowHeight + (watchAdButton->IsActive() ? OfferHeight : 0);
}

// Minutes and seconds would look like a time of day.
static std::string WriteTime(TimeSpan away)
{
    constexpr int Minutes = 46082;
    if (away.TotalHours() >= 1) return DisplayUtil::ToString(away, true, true, false);
    return Localization::Format(Minutes, {std::to_string(away.Minutes())});
}

void LaborTrackerView::Refresh()
{
    ClearRows();
    timeText->SetText(WriteTime(laborGain->Duration()));
    for (const Data::ItemModifier& made : laborGain->CalculateGains())
    {
        if (!Logic::LaborGain::FindsRoom(made)) continue;
        rows.push_back(Pool::Named("views").Spawn<LaborGainItem>("LaborGainItem", scrollRect->Content));
        rows.back()->Show(made, 0.3f + 0.4f * float(rows.size()));
    }
    OfferMore();
}

// ---- Half as much again ----

void LaborTrackerView::OnEnable()
{
    DialogView::OnEnable();
    auto* ads = RewardedAds::instance.Get();
    if (ads) ads->OnAdLoaded.Add(this, &LaborTrackerView::OfferMore);
}

void LaborTrackerView::OnDisable()
{
    auto* ads = RewardedAds::instance.Get();
    if (ads) ads->OnAdLoaded.RemoveAll(this);
    DialogView::OnDisable();
}

void LaborTrackerView::OfferMore()
{
    constexpr int More = 6719;
    constexpr const char* Percent = "50";
    bool isOffered = laborGain && !laborGain->IsBoosted && laborGain->IsWorthBoosting() && RewardedVideo::IsReady();
    watchAdText->SetText(Localization::Format(More, {Percent}));
    watchAdButton->SetActive(isOffered);
    float below = ListMargins.Y + (isOffered ? OfferHeight : 0);
    scrollRect->Object->SetSizeDelta({scrollRect->Object->SizeDelta().X, -ListMargins.X - below});
    scrollRect->Object->SetPosition({0, (below - ListMargins.X) / 2});
    if (state == DialogState::OPEN) Tweens::Size(Object, {Object->Size().X, Height()}, Seconds).SetEase(Ease::OutQuad);
}

void LaborTrackerView::WatchAd()
{
    RewardedVideo::Show("Offline resource gain", "production boost", {this, &LaborTrackerView::OnReward});
}

void LaborTrackerView::OnReward(bool isWatched)
{
    if (!laborGain || laborGain->IsCollected) return;
    Logic::LaborManager::Instance()->OnAd(isWatched);
    Refresh();
}

void LaborTrackerView::ClearRows()
{
    for (LaborGainItem* row : rows) Pool::Named("views").Return(row->Object);
    rows.clear();
}

void LaborTrackerView::Unload()
{
    complete = nullptr;
    laborGain = nullptr;
    if (IsVisible()) Hide();
}

void LaborTrackerView::OnHideStart()
{
    DialogView::OnHideStart();
    FirstSight::Uncover();
}

void LaborTrackerView::OnHideEnd()
{
    DialogView::OnHideEnd();
    if (auto call = std::exchange(complete, nullptr)) call();
    ClearRows();
}

}
