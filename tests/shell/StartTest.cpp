#include "support/Playing.h"

#include "content/language/Localization.h"
#include "content/records/Amount.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/Tutorial.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/Clocks.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "game/tools/DeveloperTools.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/installation/Installation.h"
#include "rules/language/Gain.h"
#include "rules/work/Work.h"
#include "save/SaveLoad.h"
#include "shell/DataLoader.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;
using Data::Installation;

namespace
{

class Starting : public Playing
{
protected:
    const std::string folder = Files::Data() + "/island/autosave/";

    // Makes the first sitting, and answers whose game it was.
    std::string PlayFirst()
    {
        EXPECT_EQ(Start(), "");
        std::string game = Collection::GameData()->UID.Value();
        SetStock("resource_wood", 7);
        Quit();
        return game;
    }

    static float Food() { return Collection::GetObject<Data::Item>("resource_food")->Amount->RawCurrent; }

    void Damage(const std::string& file) { Files::WriteWhole(folder + file, "no game"); }
};

}

TEST_F(Starting, FindsTheIslandAsItWasLeft)
{
    std::string game = PlayFirst();
    EXPECT_EQ(Start(), "");
    EXPECT_EQ(Collection::GameData()->UID, game);
    EXPECT_EQ(Stock("resource_wood"), 7);
    EXPECT_FALSE(Installation::IsNewGame());
}

TEST_F(Starting, SaysNothingOfAStoreThatNobodyAskedFor)
{
    Random::Shared().Feed({6.5f / 17}); // the seventh of 17 tips
    stage.Load("Loader");
    stage.Run(0.1);
    EXPECT_TRUE(stage.Sees("Hats stay on. Choose the head with care."));
}

TEST_F(Starting, BringsToolsToDevelopersOnly)
{
    for (bool areOffered : {true, false})
    {
        DeveloperTools::AreOffered = areOffered;
        EXPECT_EQ(Start(), "");
        stage.Key(Key::Tools);
        EXPECT_EQ(stage.Sees("tools"), areOffered);
        Quit();
    }
    DeveloperTools::AreOffered = true;
}

TEST_F(Starting, TakesTheSaveBeforeADamagedOneAndSaysSo)
{
    std::string game = PlayFirst();
    Start();
    SetStock("resource_wood", 9);
    Quit();
    Damage("sg_1.pb");
    EXPECT_EQ(Start(), "");
    EXPECT_EQ(Collection::GameData()->UID, game);
    EXPECT_EQ(Stock("resource_wood"), 7);
    EXPECT_TRUE(stage.Sees("The newest save can't be read. This is the one before it."));
}

TEST_F(Starting, KeepsDamagedSavesAndBeginsANewIsland)
{
    std::string game = PlayFirst();
    Damage("sg_0.pb");
    EXPECT_EQ(Start(), "");
    EXPECT_NE(Collection::GameData()->UID, game);
    EXPECT_TRUE(stage.Sees("None of the saves can be read. They are kept, and a new island begins."));
    Quit();
    std::string kept;
    EXPECT_FALSE(Files::Read(folder + "sg_0.pb.damaged", kept)) << testing::PrintToString(Saves());
    EXPECT_EQ(kept, "no game");
}

TEST_F(Starting, EndsWhenTheIslandBelongsToANewerVersion)
{
    Start();
    Collection::GameData()->CookBookVersion->Version += 1;
    Quit();
    std::vector<std::string> before = Saves();
    EXPECT_EQ(Start(), "This island was played with a newer version of the game. Update it, and everything is where you left it.");
    Quit();
    EXPECT_EQ(Saves(), before) << "nothing may be saved over it";
}

// It may know more kinds of things (docs/saves.md). Then this program can read the version, and no more.
TEST_F(Starting, EndsWhenOnlyANewerVersionCanReadTheIsland)
{
    Start();
    std::string save = SaveOfNewerProgram();
    Kill();
    Files::WriteWhole(folder + "sg_9.pb", save);
    std::vector<std::string> before = Saves();
    EXPECT_EQ(Start(), "This island was played with a newer version of the game. Update it, and everything is where you left it.");
    Quit();
    EXPECT_EQ(Saves(), before);
}

TEST_F(Starting, EndsWhenNobodyCanLookForSaves)
{
    struct ClosedDisk : MemoryDisk
    {
        FileError List(const std::string&, std::vector<FileInfo>&) override { return FileError(EACCES); }
    } disk;
    Files::SetDisk(&disk);
    EXPECT_EQ(Start(), "The folder of your saves can't be opened just now. Nothing in it was touched. Start the game again in a while.");
    Quit();
    EXPECT_FALSE(Files::Exists(folder + "sg_0.pb")) << "it might be full of games";
    Files::SetDisk(&stage.Disk());
}

TEST_F(Starting, PlaysOnAFullDiskAndSaysThatNothingIsSaved)
{
    PlayFirst();
    stage.Disk().Room = 1;
    EXPECT_EQ(Start(), "");
    Game::ScheduleAutoSave();
    stage.Run(0.5);
    EXPECT_TRUE(stage.Sees("The island can't be saved. Perhaps the disk is full."));
    stage.Disk().Room = size_t(-1);
    SetStock("resource_wood", 8);
    Quit();
    EXPECT_EQ(Start(), "");
    EXPECT_EQ(Stock("resource_wood"), 8);
}

// Content that is newer than what the last start noted is brought into an old game, once. That ends its tutorial.
TEST_F(Starting, CarriesAGameOverToNewerContentOnce)
{
    struct Case
    {
        const char* What;
        int NotedRevision; // compared with the shipped one; -2: nothing is noted
        bool IsUpgraded;
    };
    for (const Case& c : {Case{"the same", 0, false}, Case{"nothing noted", -2, false}, Case{"older", -1, true}})
    {
        Start();
        Collection::Tutorial()->Enabled = true;
        Data::CookBookVersion noted = *Collection::CookBookVersion();
        SaveLoad& saves = Installation::SaveLoad();
        Game::ScheduleAutoSave();
        stage.Run(0.1);
        if (c.NotedRevision == -2)
            saves.DeleteCookbookVersion();
        else
        {
            noted.Version += c.NotedRevision;
            saves.SaveCookBookVersion(&noted);
        }
        Quit();
        EXPECT_EQ(Start(), "") << c.What;
        EXPECT_EQ(!Collection::Tutorial()->Enabled, c.IsUpgraded) << c.What;
        Quit();
    }
}

TEST_F(Starting, InstallsAnotherGameWhileOneIsPlayed)
{
    Start();
    AnswerStories();
    Vec2 card = GameMember::Find<PeopleView>()->CurrentView()->Object->WorldPosition();
    stage.Press(card); // in the hand
    stage.Move(card + Vec2{0, 90}, 0.1);
    Data::GameData* other = Installation::SaveLoad().DeepClone(Collection::GameData());
    other->UID = "other";
    std::vector<bool> changes;
    Trackable listener;
    Game::OnGameChanged.Add(&listener, [&](bool isReady) { changes.push_back(isReady); });
    DataLoader::Instance()->Load(other);
    EXPECT_FALSE(Game::IsReady());
    stage.Release();
    stage.Run(1);
    EXPECT_TRUE(Game::IsReady());
    EXPECT_EQ(changes, std::vector{true});
    EXPECT_EQ(Collection::GameData()->UID, "other");

    Data::GameData* empty = New<Data::GameData>();
    EXPECT_THROW(DataLoader::Instance()->Load(empty), std::exception);
    EXPECT_EQ(Collection::GameData()->UID, "other") << "the present game goes on";
    EXPECT_TRUE(Game::IsReady());
}

TEST_F(Starting, AsksForTheTimeAgainWhenTheNetworkIsBack)
{
    stage.SetNetwork(Network::None);
    Start();
    std::vector<bool> changes;
    Trackable listener;
    Game::OnGameChanged.Add(&listener, [&](bool isReady) { changes.push_back(isReady); });
    stage.SetNetwork(Network::Local);
    stage.Run(0.1);
    EXPECT_EQ(changes, (std::vector{false, true}));
    stage.SetNetwork(Network::None);
    stage.Run(0.1);
    EXPECT_EQ(changes.size(), 2u) << "the device's own time needs no network";
    EXPECT_TRUE(Game::IsReady());
}

// Somebody stands at the smoke rack. Whatever happens meanwhile, every minute counts, and counts once.
TEST_F(Starting, PaysTimeAwayOnce)
{
    Start();
    SetStock("resource_food", 0);
    Logic::Gain::Parse("<gain><unlock><one id='labor_food_1'/></unlock></gain>", nullptr);
    auto* rack = Collection::GetObject<Data::Labor>("labor_food_1");
    Logic::Work::AddPermanent(rack);
    Logic::Work::Add(rack, Collection::GetObject<Data::Person>("person_robert"));
    stage.Run(2);

    auto isAway = [this](double minutes) { stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromMinutes(minutes)); };
    float made = 0;
    struct Case
    {
        const char* What;
        std::function<void()> Happens;
        int Times;
    };
    for (const Case& c :
         {
             Case{"nine minutes in the background",
                  [&]
                  {
                      stage.Pause(true);
                      isAway(9);
                      stage.Pause(false);
                  },
                  1},
             Case{"nine minutes away",
                  [&]
                  {
                      Quit();
                      isAway(9);
                      Start();
                  },
                  1},
             Case{"only a moment in the background",
                  [&]
                  {
                      stage.Pause(true);
                      stage.Pause(false);
                  },
                  0},
             Case{"closed in the background",
                  [&]
                  {
                      stage.Pause(true);
                      isAway(9);
                      Quit();
                      Start();
                  },
                  1},
             Case{"the device's clock went back while the game ran", [&] { isAway(-24 * 60); }, 0},
             Case{"the device's clock went back",
                  [&]
                  {
                      Quit();
                      isAway(-24 * 60);
                      Start();
                  },
                  0},
         })
    {
        float before = Food();
        c.Happens();
        stage.Run(2);
        if (!made) made = Food() - before;
        EXPECT_GT(made, 10);
        EXPECT_NEAR(Food() - before, made * float(c.Times), 0.2) << c.What;
    }
}

TEST_F(Starting, IsNotHeldUpByAClockThatWasYearsAhead)
{
    DateTime today = Clocks::UtcNow();
    stage.SetUtc(today + TimeSpan::FromDays(3650));
    Start();
    auto* beach = Collection::GetObject<Data::Explore>("explore_beach");
    Logic::Work::Add(beach, Collection::GetObject<Data::Person>("person_adam"));
    Logic::Work::SendAll();
    stage.Run(1);
    Quit();

    stage.SetUtc(today);
    EXPECT_EQ(Start(), "");
    beach = Collection::GetObject<Data::Explore>("explore_beach");
    ASSERT_TRUE(beach->Assignment);
    stage.Run(Logic::DurationExtension::ProjectedDuration(beach).TotalSeconds() + 5);
    EXPECT_FALSE(beach->Assignment);
}

TEST_F(Starting, SoonAsksForCorrectedTexts)
{
    Start();
    stage.Run(11);
    EXPECT_GT(Preferences::GetInt("last_language_update_check_" + Localization::CurrentCode()), 0);
}
