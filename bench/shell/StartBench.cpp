#include "Measure.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace
{

// The real program, off screen and in a folder of its own. It begins with that scene.
class Program
{
public:
    explicit Program(const char* scene)
    {
        std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "thornwake";
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        int ends[2];
        if (pipe(ends) < 0 || (child = fork()) < 0) throw std::runtime_error("the program can't be started");
        if (child == 0)
        {
            dup2(ends[1], 2);
            execl(program.c_str(), program.c_str(), "--data", folder.c_str(), "--scene", scene, nullptr);
            _exit(1);
        }
        close(ends[1]);
        from = ends[0];
    }
    Program(const Program&) = delete;
    ~Program()
    {
        close(from);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        std::filesystem::remove_all(folder);
    }

    // Until it says these words. False when it doesn't.
    bool Says(const std::string& words)
    {
        char bytes[1024];
        for (ssize_t got = 1; got > 0 && said.find(words) == said.npos; said.append(bytes, size_t(std::max<ssize_t>(got, 0))))
            got = read(from, bytes, sizeof bytes);
        return said.find(words) != said.npos;
    }

    // What its main thread has used so far, in milliseconds.
    double Used() const
    {
        double nanoseconds = 0;
        std::ifstream("/proc/" + std::to_string(child) + "/schedstat") >> nanoseconds;
        return nanoseconds * 1e-6;
    }

private:
    std::string folder = std::filesystem::temp_directory_path() / ("thornwake-start-" + std::to_string(getpid()));
    std::string said;
    pid_t child;
    int from;
};

}

// From the beginning of its process, or from the first words, until it says the others. Infinite when it doesn't.
static double MillisecondsUntil(const std::string& words, const char* scene, const std::string& first = "")
{
    std::vector<double> times;
    for (int runs = 0; runs < 5; ++runs)
    {
        Program program(scene);
        program.Says(first);
        double before = first.empty() ? 0 : program.Used();
        times.push_back(program.Says(words) ? Bench::OnACalmMachine(program.Used() - before) : INFINITY);
    }
    std::ranges::sort(times);
    return times[times.size() / 2];
}

// A second of a page that somebody reads: what the whole program does then.
static double MillisecondsOfReading()
{
    constexpr int Seconds = 3;
    Program program("gallery");
    program.Says("first picture");
    std::this_thread::sleep_for(std::chrono::seconds(Seconds)); // it has unpacked its pictures
    double before = program.Used();
    std::this_thread::sleep_for(std::chrono::seconds(Seconds));
    return Bench::OnACalmMachine(program.Used() - before) / Seconds;
}

MEASURE(Start)
{
    constexpr const char* Island = "FirstMap"; // at once, without the splash and the story before it
    Bench::AtMost("start to first picture", MillisecondsUntil("first picture", "Loader"), "ms", 1000);
    Bench::AtMost("start to a game that can be played", MillisecondsUntil("the game is ready", Island), "ms", 2500);
    Bench::AtMost("an island that stands to a right clock", MillisecondsUntil("Enforced time: True", Island, "a new game begins"), "ms",
                  400);
    Bench::AtMost("a second in which nothing moves", MillisecondsOfReading(), "ms", 50);
}
