#include "PurchaseRounds.h"

#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/device/Files.h"
#include "engine/draw/driver/Drawing.h"
#include "rules/helpers/ItemExtension.h"
#include "scenes/Register.h"
#include "services/outside/FolderBackend.h"
#include "services/outside/Outside.h"
#include "shop/store/BillingManager.h"
#include "shop/store/DeskStore.h"
#include "shop/store/StampSheet.h"
#include "ui/game/Game.h"

#include <atomic>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <sys/mman.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace ThornwakeIsland;
using namespace Engine;

namespace
{

constexpr const char* Parcel = "gems.first";
constexpr int Gems = 250, Price = 5; // of the parcel
constexpr int Most = 300;

// Lies in memory that both processes see.
struct Counter
{
    std::atomic<int> Wealth; // gems, and stamps at their worth; it never changes. 0 before it was counted
    std::atomic<int> Found;  // by this start
    std::atomic<int> Stamps; // that are left
    std::atomic<bool> IsBuying;
};

[[noreturn]] void Shop(Counter& counter, const std::string& folder)
{
    auto device = std::make_unique<PretendDevice>(folder);
    device->SetUtc(*DateTime::Of(2026, 12, 22)); // nobody gets a stamp meanwhile
    Stage stage(std::move(device));
    Drawing::Current().IsBlind = true;
    RegisterScenes();
    FolderBackend backend;
    DeskStore store(backend);
    Outside::Backend = &backend;
    BillingManager::Store = &store;
    stage.Load("Loader");
    if (!stage.RunUntil(&Game::IsReady, 10)) std::_Exit(1);
    stage.Run(3); // what was under way arrives

    auto gems = [] { return Logic::ItemExtension::Available(Data::Collection::GetObject<Data::Item>("resource_gem")); };
    counter.Found = gems() + *store.Stamps() / Price * Gems;
    if (counter.Wealth && counter.Found != counter.Wealth) std::_Exit(1);
    counter.Wealth = counter.Found.load();
    counter.Stamps = *store.Stamps();
    counter.IsBuying = true;
    while (*store.Stamps() >= Price)
    {
        int before = gems();
        BillingManager::instance->Purchase(Parcel);
        if (!stage.RunUntil([] { return StampSheet::instance->IsShown(); }, 1)) std::_Exit(1);
        StampSheet::instance->OnYesClick();
        if (!stage.RunUntil([&] { return gems() > before; }, 10)) std::_Exit(1);
        stage.Run(0.1); // it may be saved by then, and taken from the inventory, or not yet
    }
    for (;;) stage.Run(1); // until it is killed
}

// As many as a book can hold: sixty of its first edition are worth five of ours each.
void FillPurse(const std::string& folder, Counter& counter)
{
    counter.Wealth = 0;
    counter.Stamps = Most;
    std::filesystem::remove_all(folder);
    Files::SetRoot(folder); // no whole device: it has threads, and this program forks
    Files::WriteWhole(Files::Data() + "/store.json", R"({"stamps": 60, "day": 20000})");
}

}

bool PassPurchaseRounds(int rounds, std::mt19937& random)
{
    std::string folder = (std::filesystem::temp_directory_path() / "purchase_rounds_XXXXXX").string();
    if (!mkdtemp(folder.data())) return std::perror(folder.c_str()), false;
    auto& counter = *new (mmap(nullptr, sizeof(Counter), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Counter{};

    int parcels = 0;
    FillPurse(folder, counter);
    for (int round = 1; round <= rounds; ++round)
    {
        if (counter.Stamps < Most / 2) FillPurse(folder, counter);
        counter.IsBuying = false;
        int stamps = counter.Stamps;
        pid_t game = fork();
        if (game == 0)
        {
            std::freopen("/dev/null", "w", stderr);
            Shop(counter, folder);
        }
        int status = 0;
        while (!counter.IsBuying && waitpid(game, &status, WNOHANG) == 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 150'000));
        kill(game, SIGKILL);
        if (status == 0) waitpid(game, &status, 0);
        parcels += (stamps - counter.Stamps) / Price;
        if (WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) continue;
        std::printf("round %d: gems and stamps were worth %d, and then %d. The files are in %s\n", round, counter.Wealth.load(),
                    counter.Found.load(), folder.c_str());
        return false;
    }
    std::filesystem::remove_all(folder);
    std::printf("%d kills while %d parcels were bought, and each arrived once.\n", rounds, parcels);
    return true;
}
