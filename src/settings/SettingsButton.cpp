#include "settings/SettingsButton.h"

#include "content/language/Localization.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/sound/Sound.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/installation/Installation.h"
#include "rules/work/Hourglass.h"
#include "services/BetterPrefs.h"
#include "services/outside/Outside.h"
#include "settings/SettingsView.h"
#include "story/StoryManager.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"
#include "ui/widgets/CounterView.h"

#include <ranges>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;

void SettingsButton::OnClick()
{
    if (!Game::TutorialCanOpen("settings")) return;
    SettingsView::instance->Show();
    Sound::Play("button_click");
}

// ---- What waits ----

static bool Waits(const Achievement& one)
{
    return one.IsCompleted() && !one.rewardClaimed && (!one.displayCondition || one.displayCondition->IsCompleted());
}

static bool CouldSeeFriends()
{
    return Outside::Social->IsThere() && !Outside::Social->IsLoggedIn() && !Collection::GetGroup<Data::FriendExplore>("explore").empty();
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
    co_await Until([] { return Installation::IsGameDataLoaded(); });
    for (;;)
    {
        int achievements = 0, gems = 0, friends = CouldSeeFriends();
        for (const Achievement& one : AchievementManager::Achievements() | std::views::filter(&Waits))
        {
            ++achievements;
            gems += one.reward;
        }
        SettingsView& settings = *SettingsView::instance;
        settings.achievementCounter->UpdateCount(this, achievements);
        settings.fbCounter->UpdateCount(this, friends);
        settingsCounter->UpdateCount(this, achievements + friends);
        TellOfGems(gems);
        co_await Wait(1);
    }
}

// Tells of the gems that achievements hold. Players don't look for them among settings, so this is
// said once a day, when there is nothing else to look at.
void SettingsButton::TellOfGems(int waiting)
{
    constexpr int GemsWait = 46080, Patience = 15;
    static const std::string ToldOn = "gems_told";
    const bool isQuiet = Game::IsReady() && Game::TutorialCanOpen("settings") && !GameNavigation::Count() && !StoryManager::HasStoryies();
    quiet = isQuiet ? quiet + 1 : 0;
    if (!waiting || quiet < Patience) return;
    const DateTime today = Data::Hourglass::ProjectedNow().Midnight();
    if (BetterPrefs::GetDateTime(ToldOn) == today) return;
    BetterPrefs::SetDateTime(ToldOn, today);
    BetterPrefs::Save();
    ToastView::AddToastAside(Localization::Format(GemsWait, {std::to_string(waiting)}), 4, [] { return GameNavigation::Count() > 0; });
}

}
