#include "engine/sound/Sound.h"
#include "engine/core/Stage.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/sound/SoundSource.h"
#include <gtest/gtest.h>

using namespace Engine;

TEST(Sound, EndsAfterItsLengthWithoutADevice)
{
    Stage stage;
    ASSERT_NEAR(Sound::Length("burn"), 0.9, 0.001);
    SoundHandle burn = Sound::Play("burn");
    EXPECT_TRUE(burn.IsPlaying());
    stage.Run(0.5);
    EXPECT_NEAR(burn.Remaining(), 0.4, 0.02);
    EXPECT_TRUE(Sound::IsPlaying("burn"));
    stage.Run(0.45);
    EXPECT_FALSE(burn.IsPlaying());
    EXPECT_EQ(burn.Remaining(), 0);
    EXPECT_EQ(stage.Sounds(), std::vector<std::string>{"burn"});

    SoundHandle none = Sound::Play("no such sound");
    EXPECT_FALSE(none);
    EXPECT_FALSE(none.IsPlaying());
    none.Stop();
}

TEST(Sound, IsHeardOnceHoweverManyBeginItAtThatMoment)
{
    Stage stage;
    for (const char* name : {"burn", "heal", "burn"}) Sound::Play(name);
    stage.Step();
    Sound::Play("burn");
    stage.Step(0.05);
    Sound::Play("burn");
    EXPECT_EQ(stage.Sounds(), (std::vector<std::string>{"burn", "heal", "burn"}));
}

TEST(Sound, NobodyWaitsInVainWhileSoundIsOff)
{
    Stage stage;
    SoundHandle effect = Sound::Play("burn"), garden = Sound::Loop("ambient_garden");
    double before = garden.Remaining();
    Sound::PauseAll();
    SoundHandle late = Sound::Play("burn");
    stage.Run(1);
    EXPECT_FALSE(effect.IsPlaying());
    EXPECT_FALSE(late.IsPlaying());
    EXPECT_EQ(garden.Remaining(), before);
    Sound::ResumeAll();
    stage.Run(1);
    EXPECT_NEAR(garden.Remaining(), before - 1, 0.02);

    SoundHandle hidden = Sound::Play("burn");
    stage.Pause(true);
    stage.Pause(false);
    stage.Step(60); // the first frame after a minute in the background
    EXPECT_TRUE(hidden.IsPlaying());
}

TEST(Sound, TheIslandsTunesTakeTurns)
{
    Stage stage;
    SoundHandle music = Sound::Playlist();
    double theme = Sound::Length("island_theme"), tide = Sound::Length("island_low_tide");
    auto go = [&](double seconds) { stage.Step(seconds); };
    go(theme + 1);
    EXPECT_TRUE(Sound::IsPlaying("island_theme")) << "each twice";
    go(theme);
    EXPECT_TRUE(Sound::IsPlaying("island_low_tide"));
    go(tide * 2);
    EXPECT_TRUE(Sound::IsPlaying("island_post"));
    EXPECT_TRUE(music.IsPlaying());
    EXPECT_EQ(stage.Sounds(), (std::vector<std::string>{"island_theme", "island_low_tide", "island_post"}));

    Sound::Music("ambient_garden");
    EXPECT_FALSE(music.IsPlaying());
    go(1000);
    EXPECT_TRUE(Sound::IsPlaying("ambient_garden"));
}

TEST(Sound, ASourceFallsSilentWithItsNode)
{
    Stage stage;
    SoundSource* source = nullptr;
    Node& node = stage.Add("cave", [&](Node& cave) { source = &cave.Add<SoundSource>("ambient_garden"); });
    source->Loop = true;
    source->Play();
    source->PlayOnce("burn");
    stage.Run(100);
    EXPECT_TRUE(source->IsPlaying());
    node.SetActive(false);
    EXPECT_FALSE(Sound::IsPlaying("ambient_garden"));
}

TEST(Sound, ALoopIsStillThereAfterItsSeam)
{
    Stage stage;
    Sound::Loop("ambient_overtrack_halloween");
    for (int rounds = 0; rounds < 3; ++rounds)
    {
        stage.Step(Sound::Length("ambient_overtrack_halloween"));
        EXPECT_TRUE(Sound::IsPlaying("ambient_overtrack_halloween"));
    }
}

TEST(Sound, WhatIsHeardOftenIsPlayedInSeveralWays)
{
    EXPECT_EQ(Sound::Way("card_pickup", 0), "card_pickup");
    EXPECT_EQ(Sound::Way("card_pickup", 1), "card_pickup_b");
    EXPECT_EQ(Sound::Way("card_pickup", 3), "card_pickup");
    EXPECT_EQ(Sound::Way("heal", 1), "heal");
}
