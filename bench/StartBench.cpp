/*
 * Starts the program that lies beside this one as a child process and reads its error output
 * through a pipe. Each run ends when the words "first picture" arrive or the output ends, and the
 * child is then killed.
 */
#include "Measure.h"

#include <cmath>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

// The real program, off screen, from the beginning of its process to its first picture.
MEASURE(Start)
{
    std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "thornwake";
    // The process number keeps two benchmarks that run at once out of each other's folder.
    std::string folder = std::filesystem::temp_directory_path() / ("thornwake-start-" + std::to_string(getpid()));
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    bool isShown = true;
    double time = Bench::Milliseconds(
        [&]
        {
            int ends[2];
            if (pipe(ends) < 0) return;
            pid_t child = fork();
            if (child == 0)
            {
                dup2(ends[1], 2);
                execl(program.c_str(), program.c_str(), "--data", folder.c_str(), nullptr);
                // Reached only when the program can't be started. The pipe then closes, and the
                // parent stops reading.
                _exit(1);
            }
            // While the parent held this end open, read would wait forever for a child that died
            // silently.
            close(ends[1]);
            std::string said;
            char bytes[1024];
            // The words may arrive split over two reads, so all the text is kept and searched.
            while (said.find("first picture") == said.npos)
            {
                ssize_t got = read(ends[0], bytes, sizeof bytes);
                isShown = got > 0;
                if (!isShown) break;
                said.append(bytes, size_t(got));
            }
            close(ends[0]);
            kill(child, SIGKILL);
            // Collects the killed child, so that dead processes don't pile up over the many runs.
            waitpid(child, nullptr, 0);
        });
    std::filesystem::remove_all(folder);
    // Infinity is above any budget, so a start without a picture is printed as short.
    Bench::AtMost("start to first picture", isShown ? time : INFINITY, "ms", 500);
}
