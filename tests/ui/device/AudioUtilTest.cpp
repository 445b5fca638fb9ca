#include "ui/device/AudioUtil.h"

#include "engine/core/Stage.h"
#include "engine/device/Preferences.h"
#include "engine/sound/Sound.h"

#include <gmock/gmock.h>

using namespace Engine;
using namespace ThornwakeIsland;
using testing::ElementsAre;

TEST(AudioUtil, PlaysTheMusicOfThePlaceAndDoesNotBeginItTwice)
{
    Stage stage;
    AudioUtil::SetMusic(AudioUtil::DEFAULT);
    AudioUtil::SetMusic(AudioUtil::DEFAULT);
    EXPECT_THAT(stage.Sounds(), ElementsAre("island_theme"));
    AudioUtil::SetMusic(AudioUtil::GARDEN);
    EXPECT_THAT(stage.Sounds(), ElementsAre("ambient_garden"));
    EXPECT_FALSE(Sound::IsPlaying("island_theme"));
    AudioUtil::SetMusic(AudioUtil::WINTER_GARDEN);
    EXPECT_THAT(stage.Sounds(), ElementsAre("ambient_winter_chimes", "ambient_winter"));
    AudioUtil::SetMusic(AudioUtil::DEFAULT);
    EXPECT_FALSE(Sound::IsPlaying("ambient_winter_chimes"));
}

TEST(AudioUtil, TheSwitchIsKeptAndStopsTheMusicWhereItIs)
{
    Stage stage;
    EXPECT_TRUE(AudioUtil::GetVolume()) << "sound is on until somebody switches it off";
    AudioUtil::SetMusic(AudioUtil::DEFAULT);
    stage.Sounds();
    AudioUtil::SetVolume(false, true);
    Preferences::Reload();
    EXPECT_FALSE(AudioUtil::GetVolume());

    AudioUtil::SetTemporaryVolume(true, true);
    EXPECT_THAT(stage.Sounds(), ElementsAre()) << "it goes on, and doesn't begin anew";
    EXPECT_FALSE(AudioUtil::GetVolume());

    SoundHandle chimes = Sound::Loop("ambient_winter_chimes");
    AudioUtil::RestoreVolume(true);
    double left = chimes.Remaining();
    stage.Run(1);
    EXPECT_EQ(chimes.Remaining(), left) << "off again";
}

TEST(AudioUtil, GuestsAreHeardWhenTheyComeAndGoAndTakeTurns)
{
    Stage stage;
    AudioUtil::SetGuests({"island_winter"});
    AudioUtil::SetMusic(AudioUtil::DEFAULT);
    auto next = [&] { stage.Step(Sound::Length("island_theme") * 2 + 1); };
    next();
    next();
    EXPECT_THAT(stage.Sounds(), ElementsAre("island_winter", "island_theme", "island_winter")) << "who is there has the first word";

    AudioUtil::SetGuests({"island_ship", "island_winter"});
    AudioUtil::SetGuests({"island_ship", "island_winter"});
    EXPECT_THAT(stage.Sounds(), ElementsAre("island_ship"));
    AudioUtil::SetGuests({"island_winter"});
    next();
    EXPECT_THAT(stage.Sounds(), ElementsAre("island_ship", "island_low_tide")) << "a farewell, and then whoever has rested longest";

    AudioUtil::SetMusic(AudioUtil::GARDEN);
    AudioUtil::SetGuests({});
    EXPECT_THAT(stage.Sounds(), ElementsAre("ambient_garden")) << "nobody hears the island from there";
}

TEST(AudioUtil, WhoComesBackFromAGardenHearsWhatHasRestedLongest)
{
    Stage stage;
    AudioUtil::SetGuests({"island_ship", "island_winter"});
    std::vector<std::string> heard;
    for (int rounds = 0; rounds < 5; ++rounds)
    {
        AudioUtil::SetMusic(AudioUtil::DEFAULT);
        heard.push_back(stage.Sounds().front());
        AudioUtil::SetMusic(AudioUtil::GARDEN);
        stage.Sounds();
    }
    EXPECT_THAT(heard, ElementsAre("island_ship", "island_winter", "island_theme", "island_low_tide", "island_post"));
}
