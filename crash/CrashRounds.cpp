#include "PurchaseRounds.h"
#include "WatchedDisk.h"

#include "engine/device/Files.h"
#include "save/SaveLoad.h"
#include "support/SmallGame.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <random>
#include <string>
#include <sys/mman.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace ThornwakeIsland;

// crash_rounds N: starts a game that saves without pause, kills it at some moment, and starts it again, N times. The newest
// game that was reported as saved must come back, whole, every time. Half of the moments are left to chance; the others are
// aimed at the steps of a save that were hit least, so that none is left out. Then the same with the whole game and its store.

namespace
{

// Lies in memory that both processes see, and outlives the one that is killed.
struct Sight
{
    std::atomic<Step> Now;
    std::atomic<int> Loaded;   // what the last start found; -1 before it has looked
    std::atomic<int> Reported; // the newest game that was reported as saved
    std::atomic<int> Saves;
};

// A game that says how far it is, in one number and in a long text.
std::string TextOf(int played)
{
    std::string text;
    while (text.size() < 100'000) text += std::to_string(played) + " days on the island, ";
    return text;
}

int PlayedIn(const Data::GameData* game)
{
    int played = Played(game);
    return played > 0 && game->Garden.Get("garden") == TextOf(played) ? played : 0;
}

[[noreturn]] void Play(Sight& sight, const std::string& folder)
{
    WatchedDisk disk(sight.Now);
    Engine::Files::SetRoot(folder);
    Engine::Files::SetDisk(&disk);
    SaveLoadConfig config;
    config.Prefix = "island";
    config.Folder = "autosave";
    config.KeepMax = 3;
    SaveLoad store;
    store.Init(config);

    int played = PlayedIn(store.LoadGame());
    sight.Loaded = played;
    for (;;)
    {
        ++played;
        store.SaveGame(SmallGame(played, TextOf(played)));
        if (!store.errorMessage.empty()) std::_Exit(1);
        sight.Reported = played;
        ++sight.Saves;
    }
}

// For a moment of chance, or for a step. Gives up on that when it has gone by, because some steps come once a start.
void WaitFor(const Sight& sight, Step aim, std::mt19937& random)
{
    using namespace std::chrono;
    auto end = steady_clock::now() + (aim == Step::Playing ? microseconds(random() % 100'000) : seconds(1));
    int saves = sight.Saves + 5;
    while (steady_clock::now() < end)
        if (aim == Step::Playing)
            std::this_thread::sleep_until(end);
        else if (sight.Now == aim || sight.Saves >= saves) // asked without a pause: some steps are over in a moment
            return;
}

}

int main(int count, char** arguments)
{
    int rounds = count > 1 ? std::atoi(arguments[1]) : 100;
    std::string folder = (std::filesystem::temp_directory_path() / "crash_rounds_XXXXXX").string();
    if (!mkdtemp(folder.data())) return std::perror(folder.c_str()), 1;
    auto& sight = *new (mmap(nullptr, sizeof(Sight), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Sight{};

    std::mt19937 random(std::random_device{}());
    int hits[int(Step::Count)] = {};
    for (int round = 1; round <= rounds; ++round)
    {
        int reported = sight.Reported;
        sight.Loaded = -1;
        sight.Now = Step::Starting;
        pid_t game = fork();
        if (game == 0) Play(sight, folder);

        int* rarest = std::min_element(hits, hits + int(Step::Count));
        WaitFor(sight, round % 2 ? Step::Playing : Step(rarest - hits), random);
        kill(game, SIGKILL);
        int status = 0;
        waitpid(game, &status, 0);
        ++hits[int(sight.Now.load())];

        if (!WIFSIGNALED(status) || WTERMSIG(status) != SIGKILL || (sight.Loaded >= 0 && sight.Loaded < reported))
        {
            std::printf("round %d: game %d was saved, %d came back. The files are in %s\n", round, reported, sight.Loaded.load(),
                        folder.c_str());
            return 1;
        }
    }
    std::filesystem::remove_all(folder);

    std::printf("%d kills during %d saves, and every saved game came back whole.\n", rounds, sight.Saves.load());
    for (int step = 0; step < int(Step::Count); ++step) std::printf("%6d while %s\n", hits[step], NameOf(Step(step)));
    return PassPurchaseRounds(rounds, random) ? 0 : 1;
}
