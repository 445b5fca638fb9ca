/*
 * Drives the global log through a listener and through files in the temporary folder. Both file
 * tests name a path with WriteTo, log some lines and call WriteTo with an empty path before they
 * read the result back. Listeners and the output file are shared by the whole program, so a test
 * has to let go of its file before it ends.
 */
#include "engine/core/Log.h"
#include "engine/core/Event.h"
#include "engine/core/Stage.h"

#include <csignal>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <sstream>
#include <sys/resource.h>

using namespace Engine;
using testing::ElementsAre;

TEST(Log, TellsItsListenersButNotWhatTheySayThemselves)
{
    Trackable owner;
    std::vector<std::string> lines;
    Log::Line.Add(&owner,
                  [&](Log::Level level, const std::string& line)
                  {
                      // If this line came back to the listener, it would call itself without end.
                      Log::Info("heard");
                      lines.push_back((level == Log::Level::Warning ? "W " : "") + line);
                  });
    Log::Warn("a picture is missing");
    try
    {
        throw std::runtime_error("no such file");
    }
    catch (...)
    {
        // The text after the colon comes from the exception being handled, so CaughtIn has to be
        // called inside the catch block.
        Log::CaughtIn("reading ", nullptr);
        Log::CaughtIn("web answer", nullptr);
    }
    EXPECT_THAT(lines, ElementsAre("W a picture is missing", "reading a function: no such file", "web answer: no such file"));
}

TEST(Log, GoesOnWhenTheDiskHasRoomAgain)
{
    std::string path = testing::TempDir() + "log-without-room.txt";
    std::filesystem::remove(path);
    auto allow = [](rlim_t bytes)
    {
        rlimit limit;
        getrlimit(RLIMIT_FSIZE, &limit);
        // Just the soft limit changes, capped by the hard one, so that the process may raise it
        // again afterwards.
        limit.rlim_cur = std::min(bytes, limit.rlim_max);
        setrlimit(RLIMIT_FSIZE, &limit);
    };
    Log::WriteTo(path);
    // SIGXFSZ ends the process by default; ignored, it lets the write over the limit simply fail.
    auto before = std::signal(SIGXFSZ, SIG_IGN);
    allow(10);
    Log::Info("no room for this");
    allow(RLIM_INFINITY);
    std::signal(SIGXFSZ, before);
    Log::Info("room again");
    Log::WriteTo({});
    std::ifstream file(path);
    std::string text(std::istreambuf_iterator<char>(file), {});
    // Up to ten bytes of the first line may stand before this one, so only the end is compared.
    EXPECT_TRUE(text.ends_with(" room again\n")) << text;
    std::filesystem::remove(path);
}

TEST(Log, StartsANewFileWhenItIsFull)
{
    std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "log-test";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    auto read = [&](const char* name)
    {
        std::ifstream file(folder / name);
        return std::string(std::istreambuf_iterator<char>(file), {});
    };
    Stage stage;
    stage.SetUtc(*DateTime::Of(2026, 12, 24, 8));
    // The first two lines take 31 and 27 bytes, 58 together; the third would make it 89, so it
    // opens a new file.
    Log::WriteTo(folder / "log.txt", 60);
    Log::Info("first line");
    Log::Info("second");
    Log::Info("third line");
    Log::WriteTo({});
    Log::Info("nowhere");
    EXPECT_EQ(read("log.txt.old"), "2026-12-24 08:00:00 first line\n2026-12-24 08:00:00 second\n");
    EXPECT_EQ(read("log.txt"), "2026-12-24 08:00:00 third line\n");
    std::filesystem::remove_all(folder);
}
