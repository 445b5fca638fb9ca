#include "support/Playing.h"

#include "engine/device/App.h"
#include "ui/game/Game.h"

using namespace ThornwakeIsland;
using namespace Engine;

using Leaving = Playing;

TEST_F(Leaving, FirstEndsALookAroundTheCamp)
{
    Start();
    AnswerStories();
    SetOut("explore_beach");
    stage.Run(1);
    for (bool byKey : {true, false})
    {
        Game::ToggleHandles(true);
        ASSERT_TRUE(Game::CampViewEnabled());
        byKey ? stage.Key(Key::Back) : Game::TestNavigation();
        EXPECT_FALSE(Game::CampViewEnabled());
        EXPECT_FALSE(App::IsQuitting());
    }
}

TEST_F(Leaving, TakesTwoEscapes)
{
    Start();
    AnswerStories();
    for (int evening = 0; evening < 2; ++evening)
    {
        stage.Key(Key::Escape);
        stage.Run(0.5);
        EXPECT_TRUE(stage.Sees("Press Esc again to leave. The island stays where it is."));
        EXPECT_FALSE(App::IsQuitting());
        if (evening == 0) stage.Run(10);
    }
    stage.Key(Key::Escape);
    EXPECT_TRUE(App::IsQuitting());
}

TEST_F(Leaving, IsAskedAnewWhenThePlayerHasGoneOn)
{
    constexpr const char* Question = "Press Esc again to leave. The island stays where it is.";
    Start();
    AnswerStories();
    stage.Key(Key::Escape);
    stage.Run(0.5);
    stage.Tap(*stage.Find("settings key"));
    stage.Run(0.5);
    EXPECT_FALSE(stage.Sees(Question));
    stage.Key(Key::Escape); // closes the settings
    stage.Run(1);
    stage.Key(Key::Escape);
    stage.Run(0.5);
    EXPECT_TRUE(stage.Sees(Question));
}
