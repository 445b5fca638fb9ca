#include "settings/achievements/AchievementsView.h"

#include "engine/core/Pool.h"
#include "engine/core/Time.h"
#include "engine/input/ScrollView.h"
#include "rules/achievements/AchievementManager.h"
#include "services/outside/Outside.h"
#include "settings/SettingsButton.h"
#include "settings/achievements/AchievementItem.h"

namespace ThornwakeIsland
{

using namespace Engine;

void AchievementsView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void AchievementsView::OnShowStart()
{
    AddItems();
    scrollRect->SetNormalized({0, 1});
    lookUntil = Time::Now() + 1.5;
    DialogView::OnShowStart();
}

void AchievementsView::OnFrame()
{
    if (scrollRect->IsDragged()) lookUntil = 0;
    if (claimable && Time::Now() < lookUntil) scrollRect->Reveal(*claimable->Object);
}

void AchievementsView::OnHideEnd()
{
    DialogView::OnHideEnd();
    ClearItems();
}

static bool CanBeReached(const Achievement& achievement)
{
    if (achievement.eventType == EventTrigger::HAVE_FRIEND) return Outside::Social->IsThere();
    return AchievementManager::HasIslandEnoughFor(achievement);
}

void AchievementsView::AddItems()
{
    ClearItems();
    for (Achievement& achievement : AchievementManager::Achievements())
    {
        if (!achievement.IsVisible()) continue;
        if (!achievement.IsCompleted() && !CanBeReached(achievement)) continue;
        auto* item = Pool::Named("views").Spawn<AchievementItem>("AchievementItem", scrollRect->Content);
        item->OnComplete.Add(this, &AchievementsView::AddItems); // the next one of its kind takes its place
        item->Init(achievement);
        items.push_back(item);
        if (!claimable && achievement.IsCompleted()) claimable = item;
    }
    SettingsButton::UpdateAchievementCounter();
}

void AchievementsView::ClearItems()
{
    for (AchievementItem* item : items)
    {
        item->OnComplete.Clear();
        item->Destroy();
        Pool::Named("views").Return(item->Object);
    }
    items.clear();
    claimable = nullptr;
}

}
