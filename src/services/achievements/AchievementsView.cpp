#include "services/achievements/AchievementsView.h"

#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/input/ScrollView.h"
#include "rules/achievements/AchievementManager.h"
#include "services/achievements/AchievementItem.h"
#include "services/outside/Outside.h"
#include "settings/SettingsButton.h"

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
    DialogView::OnShowStart();
}

void AchievementsView::OnHideEnd()
{
    DialogView::OnHideEnd();
    ClearItems();
}

// Of what the island has only so much.
static bool CanBeReached(const Achievement& achievement)
{
    int there = 0;
    switch (achievement.eventType)
    {
    case EventTrigger::HAVE_FRIEND: return Outside::Social->IsThere();
    case EventTrigger::UPGRADE: return false; // no building is replaced by another
    case EventTrigger::COMPLETE_BUILD:
    case EventTrigger::BUILD_TOOL:
        for (const Data::Build* build : Data::Collection::GetGroup<Data::Build>("build"))
            there += build->Generated.IsEmpty() && (achievement.eventType == EventTrigger::COMPLETE_BUILD ||
                                                    (build->Tier && build->Tier->Category == Data::BuildCategory::Tool));
        return there >= int(achievement.counterTarget);
    default: return true;
    }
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
}

}
