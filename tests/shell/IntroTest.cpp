#include "support/Playing.h"

#include "engine/device/App.h"
#include "shell/Loader.h"
#include "ui/game/Game.h"

using namespace ThornwakeIsland;
using namespace Engine;

class HowItBegan : public Playing
{
protected:
    HowItBegan() { Loader::useIntro = true; }
    ~HowItBegan() override { Loader::useIntro = false; }
};

TEST_F(HowItBegan, IsToldToNewcomersOnce)
{
    stage.Load("Loader");
    EXPECT_TRUE(
        stage.RunUntil([this] { return stage.Sees("The mail packet Prudence Amory. The sea is calm and has signed nothing."); }, 8));
    EXPECT_EQ(App::FrameRate, 30);
    stage.Run(6);
    EXPECT_TRUE(stage.Sees("It should be fine, says the captain. The barometer isn't asked."));
    for (int taps = 0; taps < 4; ++taps)
    {
        EXPECT_FALSE(Game::IsReady());
        taps % 2 ? stage.Key(Key::Escape) : stage.Tap(*stage.Find("intro/pictures/window"));
        stage.Run(0.2);
    }
    EXPECT_FALSE(stage.Find("intro"));
    stage.Key(Key::Escape);
    EXPECT_TRUE(stage.RunUntil(&Game::IsReady, 3));
    EXPECT_EQ(App::FrameRate, 60);
    EXPECT_FALSE(App::IsQuitting()) << "who is rid of the pictures wants to play";
    Quit();
    EXPECT_EQ(Start(), "") << "the second time there is an island";
}
