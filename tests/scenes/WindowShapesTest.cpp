#include "support/Playing.h"

#include "engine/draw/Screen.h"
#include "rules/language/Gain.h"
#include "support/StandingStill.h"

#include <fmt/format.h>
#include <map>

using namespace ThornwakeIsland;
using namespace Engine;

// Folding phones, split screens, and everybody who pulls at a window.
TEST_F(Playing, EachScreenCanBeReadAndLeftAfterTheWindowHadAnotherShape)
{
    Screen::SetWindow({420, 720});
    Start();
    AnswerStories();
    Logic::Gain::Parse("<gain><unlock><all id='build'/><all id='labor'/><all id='explore'/><all id='resource'/></unlock></gain>", nullptr);
    stage.Run(20);
    AnswerStories();

    struct Case
    {
        const char *Opener, *WayOut;
    };
    std::map<std::string, StandingStill> before;
    for (int round = 0; round < 3; ++round) // in the first one, signs go from what was new
        for (Vec2 shape : {Vec2{420, 720}, {420, 900}, {1600, 900}})
            for (const Case& screen :
                 {Case{"build handle", "top bar/close"}, Case{"explore handle", "viewport/close"}, Case{"shop button", "shop/close"}})
            {
                std::string what = fmt::format("{} at {}x{}", screen.WayOut, shape.X, shape.Y);
                Screen::SetWindow(shape);
                stage.Run(1);
                stage.Tap(*stage.Find(screen.Opener));
                stage.Run(2);
                if (round == 1) before.try_emplace(what, stage);
                if (round == 2) EXPECT_EQ(before.at(what).Missing(), "") << what;
                ASSERT_NO_THROW(stage.Tap(*stage.Find(screen.WayOut))) << what;
                stage.Run(2);
            }
}
