#include "support/Playing.h"

#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "rules/Show.h"
#include "rules/work/Hourglass.h"
#include "shop/rewards/TimeMashineView.h"
#include "ui/stats/TimeStatView.h"

using namespace ThornwakeIsland;

TEST_F(Playing, SeesTheClockOfTheSteamEngineTickEachTimeItRuns)
{
    EXPECT_EQ(Start(), "");
    AnswerStories();
    Data::Collection::World()->UseSteamEngine = true;
    Show::Camp();
    TimeMashineView* engine = stage.Find("steam engine")->Get<TimeMashineView>();
    for (int run : {1, 2})
    {
        engine->BeginGems();
        stage.Run(10); // ticks that were left from before are over
        EXPECT_TRUE(stage.RunUntil([&] { return engine->timeStatView->iconImage->Override; }, 3)) << "run " << run;
        Data::Hourglass::AddOffset(Engine::TimeSpan::FromSeconds(TimeMashineView::STEAM_ENGINE_GEMS_DURATION));
        stage.Run(TimeMashineView::STEAM_ENGINE_GEMS_COOLDOWN + 2);
        EXPECT_FALSE(engine->timeStatView->Object->IsShown()) << "it can run again";
    }
}
