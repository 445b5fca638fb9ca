#include "save/SaveLoad.h"

#include "content/records/Assignment.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/people/Bird.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "engine/device/Clocks.h"
#include "engine/device/MemoryDisk.h"
#include "save/SaveLoadUtil.h"
#include "support/LateGame.h"
#include "support/SmallGame.h"

#include <gtest/gtest.h>

#include <cerrno>
#include <filesystem>

using namespace ThornwakeIsland;
using Data::CookBookVersion;
using Engine::Files;
using Engine::MemoryDisk;

namespace
{

// Fills up at one of its writes, half done, can't read a file, or can't look into a folder.
class PoorDisk : public MemoryDisk
{
public:
    int WritesUntilFull = -1;
    std::string Unreadable, Closed;

    Engine::FileError Read(const std::string& path, std::string& bytes) override
    {
        return path == Unreadable ? Engine::FileError(EIO) : MemoryDisk::Read(path, bytes);
    }

    Engine::FileError List(const std::string& folder, std::vector<Engine::FileInfo>& files) override
    {
        return folder == Closed ? Engine::FileError(EACCES) : MemoryDisk::List(folder, files);
    }

    Engine::FileError Write(const std::string& path, std::string_view bytes) override
    {
        if (WritesUntilFull != 0)
        {
            if (WritesUntilFull > 0) --WritesUntilFull;
            return MemoryDisk::Write(path, bytes);
        }
        MemoryDisk::Write(path, bytes.substr(0, bytes.size() / 2));
        return Engine::FileError(ENOSPC);
    }
};

const std::string Folder = "/data/island/autosave/";
const std::string Checkpoint = "/data/island/last/checkpoint.pb";

class Saves : public testing::Test
{
protected:
    Saves()
    {
        Files::SetDisk(&disk);
        Files::SetRoot("/data");
        Restart();
    }
    ~Saves() override
    {
        store.reset();
        Files::SetDisk(nullptr);
        Files::SetRoot("");
    }

    // The program begins anew, as after a crash. The files stay.
    void Restart()
    {
        SaveLoadConfig config;
        config.Prefix = "island";
        config.Folder = "autosave";
        config.KeepMax = 3;
        store = std::make_unique<SaveLoad>();
        store->Init(config);
    }

    int Load(LoadResult* result = nullptr, const CookBookVersion* shipped = nullptr) { return Played(store->LoadGame(shipped, result)); }
    void Put(const std::string& path, std::string_view bytes) { ASSERT_FALSE(Files::WriteWhole(path, bytes)); }

    std::vector<std::string> Names()
    {
        std::vector<std::string> names;
        for (const auto& file : Files::List(Folder.substr(0, Folder.size() - 1))) names.push_back(file.Name);
        return names;
    }
    using Strings = std::vector<std::string>;

    Engine::RecordScope scope;
    PoorDisk disk;
    std::unique_ptr<SaveLoad> store;
};

}

TEST_F(Saves, ComeBackAndOldOnesGo)
{
    EXPECT_FALSE(store->HasSaveGames());
    EXPECT_EQ(Load(), -1);
    store->SaveGame("");
    EXPECT_EQ(Names(), Strings());
    for (int played = 0; played < 5; ++played) store->SaveGame(SmallGame(played));
    EXPECT_EQ(store->errorMessage, "");
    EXPECT_EQ(Names(), (Strings{"sg_2.pb", "sg_3.pb", "sg_4.pb"}));

    Restart();
    EXPECT_EQ(Load(), 4);
    store->SaveGame(SmallGame(5));
    EXPECT_EQ(Names(), (Strings{"sg_3.pb", "sg_4.pb", "sg_5.pb"}));
    EXPECT_EQ(Played(store->LoadGame(Checkpoint)), 4) << "what was loaded is the checkpoint";
    store->SaveGame(SmallGame(6));
    EXPECT_EQ(Played(store->LoadGame(Checkpoint)), 4) << "once a start";
    EXPECT_EQ(store->FindSaveGames(), (Strings{Folder + "sg_6.pb", Folder + "sg_5.pb", Folder + "sg_4.pb", Checkpoint}));
}

TEST_F(Saves, AreSortedByNumberAndThenByTime)
{
    Engine::Clocks::SetUtcSource([now = Engine::UnixEpoch]() mutable { return now = now + TimeSpan{1}; });
    for (const char* name : {"sg_9.pb", "sg_10.pb", "backup.pb", "SG_3.pb", "sg_0.pb", "notes.txt"}) Put(Folder + name, SmallGame(1));
    EXPECT_EQ(store->FindSaveGames(),
              (Strings{Folder + "sg_10.pb", Folder + "sg_9.pb", Folder + "SG_3.pb", Folder + "sg_0.pb", Folder + "backup.pb"}));
    Engine::Clocks::SetUtcSource(nullptr);

    Restart();
    store->SaveGame(SmallGame(2));
    EXPECT_TRUE(Files::Exists(Folder + "sg_11.pb")) << "also when nobody looked at the folder before";
    store->SaveGame(SmallGame(3), "mine.pb");
    EXPECT_TRUE(Files::Exists(Folder + "mine.pb")) << "a name without a number counts as the oldest, but was just written";
}

TEST_F(Saves, KeepAnUnfinishedOrBrokenGameAway)
{
    store->SaveGame(SmallGame(1));
    struct Refusal
    {
        const char* Fault;
        std::function<void(Data::GameData&)> Break;
    };
    for (const Refusal& row :
         {
             Refusal{"There are no objects in the game!", [](auto& game) { game.Objects.Clear(); }},
             Refusal{"Some object is null", [](auto& game) { game.Objects.Add("nothing", nullptr); }},
             Refusal{"No groups in the game!", [](auto& game) { game.Groups.Clear(); }},
             Refusal{"No group", [](auto& game) { game.Groups.Add("empty", {}); }},
         })
    {
        auto* game = store->FromByteArray<Data::GameData>(SmallGame(2));
        row.Break(*game);
        store->SaveGame(*store->ToByteArray(game));
        EXPECT_EQ(store->errorMessage, row.Fault);
        EXPECT_EQ(Names(), (Strings{"random.tmp", "sg_0.pb"})) << row.Fault;
    }
    EXPECT_EQ(store->GameDataFromByteArray({}), nullptr);
    EXPECT_EQ(store->errorMessage, "Data is null");
    EXPECT_EQ(store->GameDataFromByteArray(""), nullptr);
    EXPECT_EQ(store->errorMessage, "There are no objects in the game!");
    store->SaveGame(SmallGame(3));
    EXPECT_EQ(store->errorMessage, "");
    EXPECT_EQ(Names(), (Strings{"sg_0.pb", "sg_1.pb"}));
}

TEST_F(Saves, SetDamagedOnesAsideAndLoadTheNextOlder)
{
    for (int played = 0; played < 3; ++played) store->SaveGame(SmallGame(played));
    Put(Folder + "sg_2.pb", SmallGame(2).substr(0, 50));

    Restart();
    LoadResult result;
    EXPECT_EQ(Load(&result), 1);
    EXPECT_EQ(result, LoadResult::Older);
    EXPECT_EQ(Names(), (Strings{"sg_0.pb", "sg_1.pb", "sg_2.pb"})) << "a start changes no file";
    for (int played = 10; played < 14; ++played) store->SaveGame(SmallGame(played));
    EXPECT_EQ(Names(), (Strings{"sg_2.pb.damaged", "sg_4.pb", "sg_5.pb", "sg_6.pb"}));

    Restart();
    EXPECT_EQ(Load(&result), 13);
    EXPECT_EQ(result, LoadResult::Newest);
}

TEST_F(Saves, SurviveANewGameWhenNoneCanBeRead)
{
    for (const char* name : {"sg_0.pb", "sg_1.pb"}) Put(Folder + name, "\x0B");
    Put(Checkpoint, "\x0B");
    LoadResult result;
    EXPECT_EQ(Load(&result), -1);
    EXPECT_EQ(result, LoadResult::NoGame);
    for (int played = 0; played < 5; ++played) store->SaveGame(SmallGame(played));
    EXPECT_EQ(Names(), (Strings{"sg_0.pb.damaged", "sg_1.pb.damaged", "sg_4.pb", "sg_5.pb", "sg_6.pb"}));
    EXPECT_TRUE(Files::Exists(Checkpoint + ".damaged"));

    store->DeleteAll();
    EXPECT_EQ(Names(), Strings());
    EXPECT_FALSE(Files::Exists(Checkpoint + ".damaged"));
}

TEST_F(Saves, ThatCannotBeReadForAWhileAreKeptForGood)
{
    for (int played = 0; played < 3; ++played) store->SaveGame(SmallGame(played));
    disk.Unreadable = Folder + "sg_2.pb";
    Restart();
    LoadResult result;
    EXPECT_EQ(Load(&result), 1);
    EXPECT_EQ(result, LoadResult::Older);
    store->SaveGame(SmallGame(10));

    disk.Unreadable = "";
    Restart();
    EXPECT_EQ(Load(), 10);
    for (int played = 11; played < 15; ++played) store->SaveGame(SmallGame(played));
    EXPECT_EQ(Names(), (Strings{"sg_2.pb.damaged", "sg_5.pb", "sg_6.pb", "sg_7.pb"}));
    EXPECT_EQ(Played(store->LoadGame(Folder + "sg_2.pb.damaged")), 2);
}

TEST_F(Saves, InAFolderThatNobodyCanLookIntoStay)
{
    for (int played = 0; played < 4; ++played) store->SaveGame(SmallGame(played));
    Strings before = Names();
    Restart();
    disk.Closed = Folder.substr(0, Folder.size() - 1);
    LoadResult result;
    EXPECT_EQ(Load(&result), -1);
    EXPECT_EQ(result, LoadResult::OutOfReach);
    EXPECT_TRUE(store->HasSaveGames()) << "there may be some";
    store->SaveGame(SmallGame(10));
    EXPECT_NE(store->errorMessage, "") << "it would get the number of an old one";

    disk.Closed = "";
    EXPECT_EQ(Names(), before);
    EXPECT_EQ(Load(), 3);
}

TEST_F(Saves, OfNewerContentAreRefusedAndStay)
{
    auto* game = store->FromByteArray<Data::GameData>(SmallGame(1));
    game->CookBookVersion->Version = 41;
    game->CookBookVersion->Revision = 0;
    store->SaveGame(*store->ToByteArray(game));
    auto* shipped = New<CookBookVersion>();
    shipped->Version = 41;
    LoadResult result;
    EXPECT_EQ(Load(&result, shipped), 1) << "its own version comes back as 41.1";
    shipped->Version = 40;
    shipped->Revision = 7;
    int steps = disk.StepsTaken();
    EXPECT_EQ(Load(&result, shipped), -1);
    EXPECT_EQ(result, LoadResult::TooNew);
    EXPECT_EQ(disk.StepsTaken(), steps);
}

TEST_F(Saves, LeaveThePlayedGameAsItIsAndBringItBack)
{
    Data::GameData* game = MakeLateGame();
    game->Groups.Add("nobody left", List<Data::Base*>::Empty());
    std::string before = *store->ToByteArray(game);
    size_t records = scope.Heap().Count();
    std::string save = *store->GameDataToByteArray(game);
    EXPECT_EQ(scope.Heap().Count(), records);
    EXPECT_TRUE(*store->ToByteArray(game) == before);

    store->SaveGame(save);
    EXPECT_EQ(store->errorMessage, "");
    Restart();
    Data::GameData* loaded = store->LoadGame();
    ASSERT_TRUE(loaded);
    EXPECT_TRUE(*store->ToByteArray(loaded) == save) << "saved again, it is the same";

    // The content gives back what it says of its own objects. What was made while playing is saved whole.
    auto* person = As<Data::Person>(*loaded->Objects.Find("person_2_of_the_north_coast"));
    EXPECT_TRUE(person && person->Id.IsAbsent() && !person->DescriptionInfo && person->Skills.Count() == 5);
    auto* bird = As<Data::Bird>(*loaded->Objects.Find("bird_20_of_the_north_coast"));
    EXPECT_TRUE(bird && bird->Id == "bird_20_of_the_north_coast" && bird->DescriptionInfo);
    EXPECT_TRUE((*loaded->Stories.Find("story_1"))->Content.IsAbsent() && !(*loaded->Stories.Find("story_5"))->Content.IsAbsent());
    EXPECT_EQ(loaded->Assignments[0]->Location->Assignment, loaded->Assignments[0]);
}

// A game that was reported as saved comes back, wherever the power fails in the next save: after each single step on the disk,
// whether the disk forgets names or bytes.
TEST_F(Saves, SurviveAPowerCutAfterEveryStep)
{
    for (auto loss : {MemoryDisk::Loss::Names, MemoryDisk::Loss::Bytes})
    {
        bool isThrough = false;
        for (int steps = 0; !isThrough; ++steps)
        {
            store->DeleteAll();
            Restart();
            for (int played = 0; played < 4; ++played) store->SaveGame(SmallGame(played));
            Put(Folder + "sg_4.pb", "\x0B"); // so that the next save has every kind of work to do
            Restart();
            ASSERT_EQ(Load(), 3);

            int before = disk.StepsTaken();
            disk.CutPowerAfter(steps);
            store->SaveGame(SmallGame(4));
            isThrough = disk.StepsTaken() - before <= steps;
            int reported = store->errorMessage.empty() ? 4 : 3;
            disk.PowerUp(loss);

            Restart();
            int loaded = Load();
            EXPECT_TRUE(loaded == reported || loaded == 4) << loaded << " after " << steps << " steps";
            store->SaveGame(SmallGame(5));
            Restart();
            EXPECT_EQ(Load(), 5) << "after " << steps << " steps";
        }
    }
}

TEST_F(Saves, SurviveAFullDiskAtEveryWrite)
{
    bool isThrough = false;
    for (int writes = 0; !isThrough; ++writes)
    {
        store->DeleteAll();
        Restart();
        for (int played = 0; played < 4; ++played) store->SaveGame(SmallGame(played));
        Restart();
        ASSERT_EQ(Load(), 3);

        disk.WritesUntilFull = writes;
        store->SaveGame(SmallGame(4));
        isThrough = store->errorMessage.empty();
        if (!isThrough)
        {
            EXPECT_EQ(store->errorMessage, "Disk full");
            EXPECT_EQ(Names(), (Strings{"sg_1.pb", "sg_2.pb", "sg_3.pb"})) << "no remains, and nothing old makes room";
        }
        disk.WritesUntilFull = -1;
        store->SaveGame(SmallGame(5));
        Restart();
        EXPECT_EQ(Load(), 5);
        EXPECT_EQ(Played(store->LoadGame(Checkpoint)), 3) << "tried again with the next save";
    }
}

TEST_F(Saves, QueueUp)
{
    int told = 0;
    auto tell = [&told](const SaveResult& result)
    { told = told * 10 + (result.Error.empty() ? Played(SaveLoad().GameDataFromByteArray(result.Bytes)) : 9); };
    for (int played = 1; played < 4; ++played) store->SaveGameAsync(SmallGame(played), tell);
    Engine::Worker::Finish();
    EXPECT_EQ(told, 3) << "only the newest is heard of";
    EXPECT_EQ(Load(), 3);

    store->SaveGameAsync(SmallGame(4), tell);
    store->CancelSaveAsync();
    store->SaveGame(SmallGame(5));
    EXPECT_EQ(told, 3);
    EXPECT_EQ(Load(), 5) << "a pause while an autosave is under way";

    store->SaveGameAsync(SmallGame(6), tell);
    store->DeleteAll();
    EXPECT_FALSE(store->HasSaveGames()) << "the player starts over while an autosave is under way";
}

TEST_F(Saves, StayInTheirFolder)
{
    for (const char* name : {"../sg_9.pb", "/data/sg_9.pb", "a/b.pb", "..", "a\\b.pb"})
    {
        store->SaveGame(SmallGame(1), name);
        EXPECT_NE(store->errorMessage, "") << name;
    }
    EXPECT_EQ(Names(), Strings());
    store->SaveGame(SmallGame(1));
    EXPECT_FALSE(store->RenameGame(Folder + "sg_0.pb", "../sg_0.pb"));
    EXPECT_TRUE(store->RenameGame(Folder + "sg_0.pb", "mine.pb"));
    EXPECT_EQ(Names(), Strings{"mine.pb"});
    store->SaveGame(SmallGame(2));
    EXPECT_FALSE(store->RenameGame(Folder + "sg_1.pb", "mine.pb")) << "there is a game under that name";
    EXPECT_EQ(Names(), (Strings{"mine.pb", "sg_1.pb"}));
    store->RemoveAll();
    EXPECT_FALSE(store->HasSaveGames());
}

TEST_F(Saves, RememberTheContentOfTheDevice)
{
    EXPECT_FALSE(store->HasCookBookVersion());
    auto* version = New<CookBookVersion>();
    version->Version = 40;
    store->SaveCookBookVersion(version);
    EXPECT_EQ(store->LoadCookBookVersion()->Version, 40);
    version->Version = 41;
    disk.WritesUntilFull = 0;
    store->SaveCookBookVersion(version);
    EXPECT_EQ(store->LoadCookBookVersion()->Version, 40) << "a lost one would mean no upgrade, ever";
    store->DeleteCookbookVersion();
    EXPECT_EQ(store->LoadCookBookVersion(), nullptr);
}

TEST(SaveLoad, LetsOnlyOneGameSaveInAFolder)
{
    Files::SetRoot(testing::TempDir() + "claimed");
    SaveLoadConfig config;
    config.Prefix = "island";
    SaveLoad first, second;
    first.Init(config);
    second.Init(config);
    EXPECT_TRUE(first.Claim());
    EXPECT_FALSE(second.Claim());
    std::filesystem::remove_all(Files::Data());
    Files::SetRoot("");
}

TEST(SaveLoadUtil, KnowsTheNamesOfSaves)
{
    struct Name
    {
        const char* Path;
        int Index;
        const char* Text;
    };
    for (const Name& row : {
             Name{"/a/autosave/sg_12.pb", 12, "sg_12"},
             Name{"/a/SG_7.PB", 7, nullptr},
             Name{"/a/msg_7.pb", 7, "msg_7"},
             Name{"/a/sg_.pb", 0, "sg_"},
             Name{"/a/sg_12.pb.damaged", 0, nullptr},
             Name{"/a/sg_99999999999.pb", 0, "sg_99999999999"},
             Name{"/a/sg_2147483647.pb", 0, "sg_2147483647"}, // there is none after it
             Name{"/a/sg_2147483646.pb", 2147483646, "sg_2147483646"},
             Name{"sg_3.pb", 0, nullptr},
             Name{"/a/backup.pb", 0, "backup"},
         })
    {
        EXPECT_EQ(SaveLoadUtil::GetIndexFromPath(row.Path), row.Index) << row.Path;
        EXPECT_EQ(SaveLoadUtil::GetNameFromPath(row.Path).value_or("none"), row.Text ? row.Text : "none") << row.Path;
    }
    EXPECT_EQ(SaveLoadUtil::GetPath({"/a", "b", "c.pb"}), "/a/b/c.pb");
    EXPECT_EQ(SaveLoadUtil::GetPath({"/a", "/b"}), "/b");
}
