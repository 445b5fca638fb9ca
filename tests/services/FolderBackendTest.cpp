#include "services/outside/FolderBackend.h"

#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/device/PretendDevice.h"

#include <gmock/gmock.h>
#include <limits>

using namespace ThornwakeIsland;
using namespace Engine;
using testing::ElementsAre;
using testing::Pair;

namespace
{

class Folder : public testing::Test
{
protected:
    // Asks, and waits for the answer.
    template<class T, class... P, class... A> Result<T> Ask(void (FolderBackend::*question)(P...), FolderBackend& backend, A&&... about)
    {
        Result<T> result = Result<T>::Failed("nobody answered");
        (backend.*question)(std::forward<A>(about)..., [&](const Result<T>& answer) { result = answer; });
        Worker::FinishAll();
        return result;
    }
    Result<KeyTexts> Read(FolderBackend& backend, std::vector<std::string> keys = {})
    {
        return Ask<KeyTexts>(&FolderBackend::ReadData, backend, keys);
    }
    std::string Write(FolderBackend& backend, const std::string& game, int counter, std::optional<int> builtOn)
    {
        std::string index = "{\"increment\":" + std::to_string(counter) + "}";
        return Ask<Done>(&FolderBackend::WriteData, backend, DataUpdate{{{"saveGame0", game}, {"info", index}}, {"recover"}, builtOn})
            .Error;
    }

    PretendDevice device;
    const std::string shared = "/drive";
};

}

TEST_F(Folder, IsSharedByTwoDevicesAndNeitherOverwritesWhatItHasNotSeen)
{
    device.Disk.MakeFolder(shared);
    FolderBackend first(shared), second(shared);
    EXPECT_EQ(Read(first)->size(), 0u);
    EXPECT_EQ(Write(first, "a", 0, -1), "");
    EXPECT_EQ(Write(second, "b", 0, -1), DataUpdate::Outdated);
    EXPECT_THAT(*Read(second, {"saveGame0"}), ElementsAre(Pair("saveGame0", "a")));
    EXPECT_EQ(Write(second, "b", 1, 0), "");
    EXPECT_EQ(Write(first, "c", 1, 0), DataUpdate::Outdated);
    EXPECT_THAT(*Read(first), ElementsAre(Pair("info", "{\"increment\":1}"), Pair("saveGame0", "b")));
}

TEST_F(Folder, KeepsTheOldGameOrTheNewOneWhateverHappensMeanwhile)
{
    FolderBackend backend;
    for (MemoryDisk::Loss loss : {MemoryDisk::Loss::Names, MemoryDisk::Loss::Bytes, MemoryDisk::Loss::Nothing})
        for (int steps = 0; steps < 12; ++steps)
        {
            ASSERT_EQ(Write(backend, "old", 0, {}), "");
            device.Disk.CutPowerAfter(steps);
            bool isDone = Write(backend, "new", 1, 0).empty();
            device.Disk.PowerUp(loss);
            KeyTexts texts = *Read(backend);
            bool hasIndex = CloudFolder::CounterOf(texts["info"]) == 1;
            EXPECT_TRUE(texts["saveGame0"] == "old" || texts["saveGame0"] == "new") << texts["saveGame0"];
            EXPECT_TRUE(!hasIndex || texts["saveGame0"] == "new") << "the index speaks of a game that isn't there, after step " << steps;
            EXPECT_TRUE(!isDone || hasIndex) << "it was said to be done";
        }
    device.Disk.Room = 0;
    EXPECT_NE(Write(backend, "large", 2, {}), "");
    device.Disk.Room = std::numeric_limits<size_t>::max();
    EXPECT_NE(Read(backend)->at("saveGame0"), "large");
}

TEST_F(Folder, DoesNotTakeADriveThatIsGoneForAPlayerWithoutAGame)
{
    FolderBackend backend(shared);
    EXPECT_FALSE(Read(backend, {"info"}));
    EXPECT_NE(Write(backend, "a", 0, -1), "");
    EXPECT_FALSE(device.Disk.Exists(shared + "/thornwake-cloud/saveGame0")) << "it would lie under the drive when that is back";
}

TEST_F(Folder, PassesOverWhatOthersWriteIntoIt)
{
    FolderBackend backend(shared);
    std::string folder = shared + "/thornwake-cloud/";
    Files::WriteWhole(folder + "saveGame0", std::string(1'000'001, 'x'));
    Files::WriteWhole(folder + "saveGame4 (copy of Maud's phone)", "x");
    Files::WriteWhole(folder + "saveGame5.temp", "x");
    Files::WriteWhole(folder + "info", "\xff{\"increment\":\"7\"");
    EXPECT_THAT(*Read(backend), ElementsAre(Pair("info", testing::_), Pair("saveGame0", "")));
    EXPECT_EQ(Write(backend, "a", 0, -1), "") << "an index that can't be read counts nothing";
}

TEST_F(Folder, GivesWhatAPostcardEnclosesUntilItIsConsumed)
{
    FolderBackend backend;
    EXPECT_TRUE(*Ask<bool>(&FolderBackend::ClaimAd, backend, AdPlacement()));
    device.Restart();
    FolderBackend later;
    auto items = Ask<std::vector<ItemInstance>>(&FolderBackend::Inventory, later);
    ASSERT_EQ(items->size(), 1u);
    ItemInstance gift = items->front();
    auto catalog = Ask<std::vector<CatalogItem>>(&FolderBackend::Catalog, later, gift.Catalog);
    auto entry = std::ranges::find(*catalog, gift.Item, &CatalogItem::Id);
    ASSERT_NE(entry, catalog->end());
    EXPECT_THAT(entry->Data, testing::StartsWith("{\"paradrop\":{"));

    EXPECT_TRUE(Ask<Done>(&FolderBackend::Grant, later, gift));
    EXPECT_EQ(Ask<std::vector<ItemInstance>>(&FolderBackend::Inventory, later)->size(), 1u) << "the same one again";
    EXPECT_TRUE(Ask<Done>(&FolderBackend::Consume, later, gift.Id));
    EXPECT_FALSE(Ask<Done>(&FolderBackend::Consume, later, gift.Id)) << "nobody gets it twice";

    Files::WriteWhole(Files::Data() + "/gifts.json", "[{]");
    EXPECT_EQ(Ask<std::vector<ItemInstance>>(&FolderBackend::Inventory, later)->size(), 0u);
    EXPECT_TRUE(Files::Exists(Files::Data() + "/gifts.json.damaged"));
}
