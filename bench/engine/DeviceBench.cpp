#include "Measure.h"

#include "engine/core/Stage.h"
#include "engine/device/App.h"
#include "engine/device/Clocks.h"
#include "engine/device/Window.h"
#include "engine/device/Worker.h"
#include "engine/sound/Sound.h"
#include "engine/sound/Speaker.h"
#include "scenes/Register.h"

#include <SDL.h>
#include <chrono>
#include <sys/resource.h>

using namespace Engine;

MEASURE(Clocks)
{
    Bench::AtMost("asking for the network", Bench::Milliseconds([] { Bench::Keep(Clocks::Network()); }) * 1000, "us", 0.035);
}

// How often all threads but this one have gone to sleep so far. Without a display, SDL itself looks for events all the time here.
static long SleepsOfOthers()
{
    rusage all{}, mine{};
    getrusage(RUSAGE_SELF, &all);
    getrusage(RUSAGE_THREAD, &mine);
    return all.ru_nvcsw - mine.ru_nvcsw;
}

// Somebody has hidden the window while music played.
MEASURE(HiddenWindow)
{
    using Clock = std::chrono::steady_clock;            // the stage's stands still
    constexpr std::chrono::seconds Calm(1), Counted(3); // until sounds have faded, and from then on
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ThornwakeIsland::RegisterScenes();
    Stage stage;
    Window window("bench", {720, 1280});
    Speaker::Open();
    stage.Load("demo");
    Sound::Music("island_theme");
    stage.Run(1);

    SDL_Event hidden{};
    hidden.type = SDL_WINDOWEVENT;
    hidden.window.event = SDL_WINDOWEVENT_HIDDEN;
    SDL_PushEvent(&hidden);
    const auto begin = Clock::now();
    long before = 0, others = 0, turns = 0;
    std::function<void()> turn = [&]
    {
        auto passed = Clock::now() - begin;
        if (passed < Calm)
            before = SleepsOfOthers();
        else
            ++turns, others = SleepsOfOthers() - before;
        passed < Calm + Counted ? Worker::Later(turn) : App::Quit();
    };
    Worker::Later(turn);
    window.Run(stage);
    Speaker::Close();
    Bench::AtMost("how often a hidden game wakes up", double(turns + others) / double(Counted.count()), "times a second", 6);
}
