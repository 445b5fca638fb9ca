#include "settings/SettingsButton.h"

#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/sound/Sound.h"
#include "rules/achievements/AchievementManager.h"
#include "services/outside/Outside.h"
#include "settings/SettingsView.h"
#include "shell/game/Game.h"
#include "ui/widgets/CounterView.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

void SettingsButton::OnClick()
{
    if (!Game::TutorialCanOpen("settings")) return;
    SettingsView::instance->Show();
    Sound::Play("button_click");
}

// ---- What waits ----

static int CountAchievements()
{
    auto waits = [](const Achievement& one)
    { return one.IsCompleted() && !one.rewardClaimed && (!one.displayCondition || one.displayCondition->IsCompleted()); };
    return int(std::ranges::count_if(AchievementManager::Achievements(), waits));
}

static bool CouldSeeFriends()
{
    return !Outside::Social->IsLoggedIn() && !Collection::GetGroup<Data::FriendExplore>("explore").empty();
}

void SettingsButton::OnEnable()
{
    Run(counting, Count());
}

void SettingsButton::UpdateAchievementCounter()
{
    if (instance) instance->Run(instance->counting, instance->Count());
}

Routine SettingsButton::Count()
{
    co_await Until([] { return Collection::IsGameDataLoaded; });
    for (;;)
    {
        int achievements = CountAchievements(), friends = CouldSeeFriends();
        SettingsView& settings = *SettingsView::instance;
        settings.achievementCounter->UpdateCount(this, achievements);
        if (settings.fbCounter) settings.fbCounter->UpdateCount(this, friends);
        settingsCounter->UpdateCount(this, achievements + friends);
        co_await Wait(1);
    }
}

}
