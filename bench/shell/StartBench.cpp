#include "Measure.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <csignal>
#include <filesystem>
#include <string>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

// The real program, off screen, from the beginning of its process, or from the first words, until it says the others. Infinite when
// it doesn't. It begins with that scene.
static double MillisecondsUntil(const std::string& words, const char* scene, const std::string& first = "")
{
    using Clock = std::chrono::steady_clock;
    std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "thornwake";
    std::string folder = std::filesystem::temp_directory_path() / ("thornwake-start-" + std::to_string(getpid()));
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    int ends[2];
    if (pipe(ends) < 0) return INFINITY;
    auto start = Clock::now();
    pid_t child = fork();
    if (child == 0)
    {
        dup2(ends[1], 2);
        execl(program.c_str(), program.c_str(), "--data", folder.c_str(), "--scene", scene, nullptr);
        _exit(1);
    }
    close(ends[1]);
    std::string said;
    char bytes[1024];
    bool isSaid = false, isBegun = first.empty();
    for (ssize_t got = 1; !isSaid && got > 0; isSaid = said.find(words) != said.npos)
    {
        got = read(ends[0], bytes, sizeof bytes);
        said.append(bytes, size_t(std::max<ssize_t>(got, 0)));
        if (!isBegun && said.find(first) != said.npos)
        {
            isBegun = true;
            start = Clock::now();
        }
    }
    double time = std::chrono::duration<double, std::milli>(Clock::now() - start).count();
    close(ends[0]);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    std::filesystem::remove_all(folder);
    return isSaid ? time : INFINITY;
}

static double MiddleOf(int runs, const std::string& words, const char* scene, const std::string& first = "")
{
    std::vector<double> times;
    for (int i = 0; i < runs; ++i) times.push_back(MillisecondsUntil(words, scene, first));
    std::ranges::sort(times);
    return times[times.size() / 2];
}

MEASURE(Start)
{
    constexpr const char* Island = "FirstMap"; // at once, without the splash and the story before it
    Bench::AtMost("start to first picture", MiddleOf(15, "first picture", "Loader"), "ms", 300);
    Bench::AtMost("start to a game that can be played", MiddleOf(5, "the game is ready", Island), "ms", 1500);
    Bench::AtMost("an island that stands to a right clock", MiddleOf(5, "Enforced time: True", Island, "a new game begins"), "ms", 200);
}
