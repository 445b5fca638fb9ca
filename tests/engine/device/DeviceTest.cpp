/*
 * Tests preferences, the worker, clocks and the app against a disk in memory and against clocks
 * and a network that the test sets. These services are shared by the whole process, so each test
 * puts back the disk, source or signal it changed. Work given to the worker runs on a thread of
 * its own, while answers wait until the main thread calls Step or Finish.
 */
#include "engine/device/App.h"
#include "engine/device/Clocks.h"
#include "engine/device/Files.h"
#include "engine/device/MemoryDisk.h"
#include "engine/device/Preferences.h"
#include "engine/device/PretendDevice.h"
#include "engine/device/Worker.h"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <fstream>
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <thread>
#include <unistd.h>

namespace Engine
{

TEST(Preferences, SurviveARestartAndADamagedFile)
{
    MemoryDisk disk;
    Files::SetDisk(&disk);
    Files::SetRoot("/data");
    // Comes after the disk and the root are set, so that it reads from them and forgets what an
    // earlier test left in memory.
    Preferences::Reload();
    Preferences::Set("sound_toggle", 0);
    Preferences::Set("speed", 0.1f);
    // The last byte is no valid UTF-8. It may change on the way through the file, but the letters
    // before it must not.
    Preferences::Set("language", "de\xff");
    ASSERT_TRUE(Preferences::Save());

    int steps = disk.StepsTaken();
    Preferences::Set("speed", 0.1f);
    EXPECT_TRUE(Preferences::Save());
    EXPECT_EQ(disk.StepsTaken(), steps) << "nothing has changed";

    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("sound_toggle", 1), 0);
    EXPECT_EQ(Preferences::GetFloat("speed"), 0.1f);
    EXPECT_EQ(Preferences::GetString("language").substr(0, 2), "de");
    EXPECT_EQ(Preferences::GetInt("language", 7), 7) << "another kind";

    std::string bytes;
    Files::Read("/data/preferences.json", bytes);
    // Half a file can't be parsed: loading then starts empty and puts the broken file aside under
    // another name.
    Files::WriteWhole("/data/preferences.json", bytes.substr(0, bytes.size() / 2));
    Preferences::Reload();
    EXPECT_FALSE(Preferences::Has("sound_toggle"));
    EXPECT_TRUE(Files::Exists("/data/preferences.json.damaged"));
    EXPECT_TRUE(Preferences::Save());

    Files::SetRoot("");
    Files::SetDisk(nullptr);
    // Drops the values of the test's disk, which is gone when the test returns.
    Preferences::Reload();
}

TEST(Preferences, LeaveWhatAnotherProgramHasSavedMeanwhile)
{
    MemoryDisk disk;
    Files::SetDisk(&disk);
    Files::SetRoot("/data");
    const std::string path = "/data/preferences.json";
    Preferences::Reload();
    for (const char* key : {"cloud_folder", "language", "name"}) Preferences::Set(key, "old");
    ASSERT_TRUE(Preferences::Save());

    const std::string theirs = R"({"cloud_folder":"theirs","language":"old","name":"old","width":720})";
    // A FileError is true when something failed, so false means written here, the opposite of what
    // Save returns.
    ASSERT_FALSE(Files::WriteWhole(path, theirs));
    // Only these two keys are changed here, so only they may be laid over the other program's
    // file. The stale cloud_folder in memory must not win.
    Preferences::Set("language", "mine");
    Preferences::Delete("name");
    // The save breaks off after one step: the file stays as it was, and the changes still count as
    // unsaved.
    disk.CutPowerAfter(1);
    EXPECT_FALSE(Preferences::Save());
    disk.PowerUp(MemoryDisk::Loss::Nothing);
    std::string bytes;
    Files::Read(path, bytes);
    EXPECT_EQ(bytes, theirs);
    EXPECT_TRUE(Preferences::Save()) << "what the disk didn't take is still to be saved";
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetString("cloud_folder"), "theirs");
    EXPECT_EQ(Preferences::GetInt("width"), 720);
    EXPECT_EQ(Preferences::GetString("language"), "mine");
    EXPECT_FALSE(Preferences::Has("name"));

    // One is cut off, the other is sound JSON but no object. Both lack the language, so it has to
    // come from memory.
    for (const char* damaged : {"{\"lang", "[]"})
    {
        Files::WriteWhole(path, damaged);
        // Gives each round a change, since Save does nothing without one.
        Preferences::Set("name", damaged);
        EXPECT_TRUE(Preferences::Save());
        Preferences::Reload();
        EXPECT_EQ(Preferences::GetString("language"), "mine") << damaged;
    }

    Files::SetRoot("");
    Files::SetDisk(nullptr);
    Preferences::Reload();
}

TEST(Worker, WorksInOrderAndAnswersOnTheMainThread)
{
    std::string did, told;
    Task first = Worker::Run([&] { did += "a"; }, [&] { told += did; });
    Task broken = Worker::Run([] { throw std::runtime_error("no luck"); }, [&] { told += "!"; });
    // The answer adds more work while Finish is under way, and Finish waits for that too, hence
    // the d.
    Worker::Run([&] { did += "c"; }, [&] { Worker::Run([&] { did += "d"; }); });
    EXPECT_FALSE(first.IsDone()) << "done only when the main thread has heard";
    Worker::Finish();
    EXPECT_EQ(did, "acd");
    // Work that threw is still answered; its message is kept in the task.
    EXPECT_EQ(told.back(), '!');
    EXPECT_TRUE(first.IsDone());
    EXPECT_EQ(broken.Failure(), "no luck");
}

TEST(Worker, CancelsWhatHasNotBegun)
{
    std::mutex gate;
    gate.lock();
    bool ran = false;
    // Holds the worker at the gate, so the next task can't have begun when it is cancelled.
    Worker::Run([&] { std::scoped_lock wait(gate); });
    Task late = Worker::Run([&] { ran = true; });
    late.Cancel();
    gate.unlock();
    Worker::Finish();
    EXPECT_TRUE(late.IsDone());
    EXPECT_TRUE(late.WasCancelled());
    EXPECT_FALSE(ran);
}

TEST(Worker, WaitsForNoErrand)
{
    std::mutex gate;
    gate.lock();
    bool isSaved = false, isBack = false;
    // An errand stuck at the gate must hold up neither ordinary work nor Finish.
    Task errand = Worker::RunErrand([&] { std::scoped_lock wait(gate); }, [&] { isBack = true; });
    Task save = Worker::Run([] {}, [&] { isSaved = true; });
    // Gives the save up to 1000 tries a millisecond apart, so a fault fails the test and doesn't
    // hang it.
    for (int i = 0; i < 1000 && !isSaved; ++i)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Worker::Step();
    }
    EXPECT_TRUE(save.IsDone());
    Worker::Finish();
    EXPECT_FALSE(errand.IsDone());
    // Has to come before FinishAll, which does wait for errands and would never return.
    gate.unlock();
    Worker::FinishAll();
    EXPECT_TRUE(isBack);
}

#if !__has_feature(address_sanitizer) // it ends the program itself when there is no room
TEST(WorkerDeathTest, SaysWhenTheSystemGivesNoThread)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe"); // a process of its own, in which no thread has begun yet
    auto begin = []
    {
        size_t pages = 0;
        std::ifstream("/proc/self/statm") >> pages;
        // The first number in statm is the size of the program in pages; times the page size, plus
        // 4 << 20 bytes, or 4 MB.
        const rlim_t room = pages * size_t(getpagesize()) + (4 << 20); // too little for a thread's stack
        const rlimit limit{room, room};
        setrlimit(RLIMIT_AS, &limit);
        try
        {
            Worker::Run([] {});
        }
        catch (const std::exception& error)
        {
            std::fputs(error.what(), stderr);
            Worker::Finish(); // nobody waits for work that wasn't taken
            // Leaves at once, without destructors. If Run didn't throw, begin would return and the
            // test would fail.
            std::_Exit(0);
        }
    };
    EXPECT_EXIT(begin(), testing::ExitedWithCode(0), "the system gives no thread");
}
#endif

TEST(Worker, CallsLaterAndNotAtOnce)
{
    std::string told;
    Worker::Later(
        [&]
        {
            told += "a";
            // What is added during a step waits for the next one, so a call that renews itself
            // can't hang a step.
            Worker::Later([&] { told += "b"; });
        });
    EXPECT_EQ(told, "");
    Worker::Step();
    EXPECT_EQ(told, "a");
    Worker::Step();
    EXPECT_EQ(told, "ab");
}

TEST(Clocks, CountFromTheYearOneAndCanBeSet)
{
    // A clock that counted from 1970 would fall far short of this sum.
    EXPECT_GT(Clocks::UtcNow(), UnixEpoch + TimeSpan::FromDays(365 * 50));
    Clocks::SetUtcSource([] { return DateTime{42}; });
    EXPECT_EQ(Clocks::UtcNow().Ticks, 42);
    EXPECT_EQ(Clocks::LocalNow().Ticks, 42);
    Clocks::SetUtcSource(nullptr);

    Clocks::SetNetworkSource([] { return Network::Mobile; });
    EXPECT_EQ(Clocks::Network(), Network::Mobile);
    Clocks::SetNetworkSource(nullptr);
}

TEST(App, MakesIdsThatDiffer)
{
    std::string id = App::NewId();
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}"));
    EXPECT_NE(id, App::NewId());
}

TEST(App, OutlivesWhoeverReadsItsMessages)
{
    App::QuitOnSignals();
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    close(ends[0]);
    // Writing to a pipe that nobody reads raises SIGPIPE, which by default ends the program. Here
    // the write must only fail.
    EXPECT_LT(write(ends[1], "hello", 5), 0);
    close(ends[1]);
    // Gives the signals back their default effect for the tests that follow.
    for (int signal : {SIGTERM, SIGINT, SIGHUP, SIGPIPE}) std::signal(signal, SIG_DFL);
}

TEST(App, WakesOnceWhilePaused)
{
    PretendDevice device;
    int woken = 0;
    App::WakeWhilePaused(Clocks::UtcNow() + TimeSpan::FromMinutes(5), [&] { ++woken; });
    App::StepWhilePaused();
    EXPECT_EQ(woken, 0);
    // 300 seconds are just the five minutes asked for. The second step after it must not wake
    // again.
    device.Pass(300);
    App::StepWhilePaused();
    App::StepWhilePaused();
    EXPECT_EQ(woken, 1);
}

}
