#include "Measure.h"

#include "engine/core/Stage.h"
#include "rules/achievements/AchievementManager.h"
#include "scenes/Register.h"
#include "settings/achievements/AchievementsView.h"

#include <fmt/format.h>

using namespace Engine;
using namespace ThornwakeIsland;

// A long list opens without a hitch. The gallery brings the game and the dialogs.
MEASURE(Dialogs)
{
    RegisterScenes();
    Stage stage;
    stage.Load("gallery");
    AchievementManager::Load();
    std::deque<Achievement>& achievements = AchievementManager::Achievements();
    while (achievements.size() < 100)
    {
        Achievement& more = achievements.emplace_back();
        more.titleTranslationId = 247;
        more.descriptionTranslationId = 248;
        more.counterTarget = float(achievements.size());
    }
    for (Achievement& achievement : achievements) achievement.displayCondition = nullptr;

    auto open = [&]
    {
        AchievementsView::instance->ShowDelayed(0);
        stage.Step();
    };
    open();
    Bench::AtMost(fmt::format("a dialog of {} rows, filled and laid out anew", achievements.size()), Bench::Milliseconds(open), "ms", 15);
    stage.Run(60); // until the question of the gallery has gone, whose price is written each second
    Bench::AtMost("a frame of it at rest", Bench::Milliseconds([&] { stage.Step(); }), "ms", 1.2);
    Bench::AtMost("what it allocates then", Bench::Allocations([&] { stage.Step(); }), "times", 0);
}
