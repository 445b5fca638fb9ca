#include "engine/sound/Speaker.h"

#include "engine/core/Stage.h"
#include "engine/device/Worker.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/sound/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <atomic>
#include <chrono>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <mutex>
#include <thread>

using namespace Engine;
using namespace std::chrono_literals;

// A sound device that writes what is heard into a file.
class SpeakerTest : public testing::Test
{
protected:
    SpeakerTest()
    {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
        setenv("SDL_DISKAUDIODELAY", "5", 1); // milliseconds for a piece of 23
        Speaker::Open();
        stage.Step(); // waits until it is open
    }
    ~SpeakerTest() override
    {
        Speaker::Close();
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        std::filesystem::remove(file);
    }

    // What is written during so many milliseconds.
    std::string Listen(std::chrono::milliseconds time)
    {
        auto before = std::filesystem::file_size(file);
        std::this_thread::sleep_for(time);
        auto after = std::filesystem::file_size(file);
        std::string heard(after > before ? after - before : 0, '\0');
        std::ifstream recording(file, std::ios::binary);
        recording.seekg(std::streamoff(before));
        recording.read(heard.data(), std::streamsize(heard.size()));
        return heard;
    }

    bool HearsSomething()
    {
        for (int tries = 0; tries < 200; ++tries)
            if (Listen(20ms).find_first_not_of('\0') != std::string::npos) return true;
        return false;
    }

    const std::string file = testing::TempDir() + "/heard.raw";
    Stage stage;
};

// Of this thread, in seconds.
static double Work()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

TEST_F(SpeakerTest, NoFrameWaitsForALongSoundToBeUnpacked)
{
    double before = Work();
    Sound::Loop("ambient_overtrack_halloween");
    stage.Step();
    double inFrames = Work() - before;
    EXPECT_TRUE(HearsSomething());

    before = Work();
    Mix_FreeChunk(Mix_LoadWAV(Assets::Path("sounds/ambient_overtrack_halloween.ogg").c_str()));
    EXPECT_LT(inFrames, (Work() - before) / 5);
}

TEST_F(SpeakerTest, IsHeardThoughADriveDoesNotAnswer)
{
    Worker::SetPatient(false);
    std::mutex drive;
    drive.lock();
    Worker::RunErrand([&] { std::scoped_lock wait(drive); });
    Sound::Loop("ambient_winter_chimes");
    bool isHeard = false;
    for (int tries = 0; tries < 200 && !isHeard; ++tries)
    {
        stage.Step(); // begins what is unpacked
        isHeard = Listen(20ms).find_first_not_of('\0') != std::string::npos;
    }
    EXPECT_TRUE(isHeard);
    drive.unlock();
    Worker::FinishAll();
}

TEST_F(SpeakerTest, TheDeviceSleepsWhileNothingIsToBeHeard)
{
    Sound::Music("island_theme");
    SoundHandle wind = Sound::Loop("ambient_winter_chimes");
    stage.Step();
    ASSERT_TRUE(HearsSomething());
    auto sleeps = [&]
    {
        stage.Step();
        return Listen(50ms).empty();
    };

    stage.Pause(true);
    EXPECT_TRUE(sleeps());
    stage.Pause(false);
    stage.Run(0.1);
    EXPECT_TRUE(HearsSomething());

    Sound::SetVolume(0);
    EXPECT_TRUE(sleeps());
    Sound::Play("burn");
    Sound::SetVolume(1);
    stage.Run(0.1);
    EXPECT_TRUE(HearsSomething());
    wind.Stop();
}

TEST_F(SpeakerTest, WhatComesTooLateIsNotHeardAtAll)
{
    Worker::SetPatient(false);
    std::atomic<bool> isSlow = true; // the disk, perhaps, just when a sound is first heard
    Worker::RunForSound(
        [&]
        {
            while (isSlow) std::this_thread::sleep_for(1ms);
        });
    Sound::Play("heal");
    stage.Run(1);
    isSlow = false;
    Worker::SetPatient(true);
    stage.Step();
    EXPECT_EQ(Listen(200ms).find_first_not_of('\0'), std::string::npos);
    Sound::Play("heal");
    EXPECT_TRUE(HearsSomething());
}

TEST_F(SpeakerTest, MusicGoesOnWhenTheDeviceIsLostAndAnotherFound)
{
    Sound::Music("island_theme");
    stage.Step();
    ASSERT_TRUE(HearsSomething());
    SDL_Event gone{};
    gone.type = SDL_AUDIODEVICEREMOVED;
    SDL_PushEvent(&gone);
    stage.Run(0.1);
    EXPECT_TRUE(Listen(50ms).empty());
    stage.Run(2);
    EXPECT_TRUE(HearsSomething());
}
