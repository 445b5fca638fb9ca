#include "support/Playing.h"

#include "content/reading/Json.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/device/App.h"
#include "engine/device/Clocks.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/device/Worker.h"
#include "engine/letters/Label.h"
#include "rules/helpers/LockExtension.h"
#include "rules/hunt/HuntHome.h"
#include "rules/installation/Installation.h"
#include "rules/language/Gain.h"
#include "rules/work/Hourglass.h"
#include "save/SaveLoad.h"
#include "services/backend/BackendConnection.h"
#include "services/backend/CloudGame.h"
#include "services/backend/FetchedGame.h"
#include "services/backend/GameStateInfo.h"
#include "services/backend/RecoveryView.h"
#include "services/outside/Outside.h"
#include "services/social/SocialManager.h"
#include "shop/store/StampSheet.h"
#include "shop/store/Store.h"
#include "story/logbook/LogbookFile.h"
#include "support/FaultyBackend.h"
#include "ui/game/Game.h"

#include <gmock/gmock.h>

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;
using Data::Installation;

namespace
{

// Devices are folders of one disk, and so is the drive that they share.
class MovingHouse : public Playing
{
protected:
    static constexpr const char *Phone = "/phone", *Desk = "/desk", *Drive = "/drive/thornwake-cloud";
    static constexpr const char *PhonesCopy = "/drive", *DesksCopy = "/copy";
    static constexpr const char* Question = "two islands";
    static constexpr const char* NeedsNewer =
        "Your island was played on with a newer version of the game. Update this one, too, and you can go on with it here.";

    MovingHouse() { stage.Disk().MakeFolder("/drive"); }
    ~MovingHouse() override { Outside::Reset(); }

    // Somebody sits down at a device. Whatever ran before was ended.
    void StartOn(const char* device, std::set<std::string> failing = {})
    {
        Kill();
        Files::SetRoot(device);
        Preferences::Reload();
        Data::Hourglass::Invalidate();
        backend = std::make_unique<FaultyBackend>(drive);
        backend->Failing = std::move(failing);
        Outside::Backend = backend.get();
        EXPECT_EQ(Start(), "");
    }
    void PlayOn(const char* device, std::set<std::string> failing = {})
    {
        StartOn(device, std::move(failing));
        stage.Run(2);
    }

    // Gets further, and has so much wood.
    void Discover(const std::string& sites, float wood)
    {
        Logic::Gain::Parse("<gain><unlock>" + sites + "</unlock></gain>", nullptr);
        SetStock("resource_wood", wood);
    }
    // A clock that jumps instead is that of a computer that has slept.
    void LeaveOpen(int minutes)
    {
        for (; minutes > 0; --minutes)
        {
            stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromMinutes(1));
            stage.Step();
        }
    }
    void Save(int minutesLater = 0)
    {
        LeaveOpen(minutesLater);
        Game::ScheduleAutoSave();
        stage.Run(0.5);
    }

    // Beside everything, for as long as a finger takes.
    void Touch()
    {
        stage.Press({0, 0});
        stage.Release();
    }

    // The phone's game, three times in the cloud.
    void PlayOnThePhone()
    {
        PlayOn(Phone);
        Discover("<one id='explore_ridge'/><one id='explore_palms'/>", 70);
        for (int times = 0; times < 3; ++times) Save(3);
        game = Collection::GameData()->UID.Value();
    }

    void AnswerQuestion(const char* answer)
    {
        ASSERT_TRUE(stage.Sees(Question));
        stage.Run(1); // it takes no tap that was meant for something else
        stage.Tap(*stage.Find(std::string(Question) + "/body/" + answer));
        stage.Run(13); // for a cloud that is slow
        EXPECT_TRUE(Game::IsReady());
        stage.Run(1);
        EXPECT_FALSE(stage.Sees(Question));
    }

    void PlayUntilAsked()
    {
        for (int minutes = 0; minutes < 3 && !stage.Sees(Question); ++minutes)
        {
            Touch();
            Save(1);
        }
    }

    // Each computer may have a copy of the folder, and a program that brings what is newer from one to the other.
    void BringNewer(const std::string& from, const std::string& to, const char* only = nullptr)
    {
        const std::string source = from + "/thornwake-cloud", target = to + "/thornwake-cloud";
        stage.Disk().MakeFolder(to);
        stage.Disk().MakeFolder(target);
        std::map<std::string, DateTime> there;
        for (const FileInfo& file : Files::List(target)) there[file.Name] = file.Written;
        for (const FileInfo& file : Files::List(source))
        {
            std::string bytes;
            if (there[file.Name] >= file.Written || (only && file.Name != only)) continue;
            Files::Read(source + "/" + file.Name, bytes);
            Files::WriteWhole(target + "/" + file.Name, bytes);
        }
    }

    template<class F> bool LooksAtCloud(F when)
    {
        backend->Asked.clear();
        when();
        stage.Run(1);
        return std::ranges::count(backend->Asked, "ReadData") > 0;
    }

    KeyTexts Cloud()
    {
        KeyTexts texts;
        for (const FileInfo& file : Files::List(Drive)) Files::Read(std::string(Drive) + "/" + file.Name, texts[file.Name]);
        return texts;
    }
    void SetCloud(const KeyTexts& texts)
    {
        for (const auto& [name, text] : texts) Files::WriteWhole(std::string(Drive) + "/" + name, text);
    }
    // … where another device has put this one as the newest game.
    KeyTexts CloudWith(const std::string& text)
    {
        KeyTexts texts = Cloud();
        GameStateInfo index;
        EXPECT_TRUE(Data::Json::Read(texts["info"]).Into(index));
        SaveGameInfo info = *index.Find("saveGame0");
        info.mark = DataUpdate::MarkOf(text);
        index.Put(info);
        index.lastSaveTime = Data::Hourglass::DateTimeToString(Clocks::UtcNow());
        texts["saveGame0"] = text;
        texts["info"] = Data::Json::Of(index).Write();
        return texts;
    }
    // Somebody who helps the player has put a game there.
    KeyTexts CloudThatForces(const char* slot)
    {
        KeyTexts texts = Cloud();
        texts["recover"] = texts[slot];
        texts["info"].replace(texts["info"].find("\"force\":false"), 13, "\"force\":true");
        return texts;
    }

    std::unique_ptr<FaultyBackend> backend;
    std::string drive = PhonesCopy, game;
};

}

TEST_F(MovingHouse, GoesOnWhereThePlayerIs)
{
    PlayOnThePhone();
    KeyTexts asThePhoneKnowsIt = Cloud();
    PlayOn(Desk);
    EXPECT_NE(Collection::GameData()->UID, game);
    Save(40);
    EXPECT_EQ(Cloud(), asThePhoneKnowsIt) << "a game of one minute waits for the answer";
    AnswerQuestion("yes");
    EXPECT_EQ(Collection::GameData()->UID, game);
    EXPECT_EQ(Stock("resource_wood"), 70);

    SetStock("resource_wood", 90);
    Save(3);
    KeyTexts playedOn = Cloud();
    EXPECT_NE(playedOn, asThePhoneKnowsIt);

    // The phone was left open all the time.
    SetCloud(asThePhoneKnowsIt);
    PlayOn(Phone);
    EXPECT_FALSE(stage.Sees(Question)) << "it is as far as the cloud";
    SetCloud(playedOn);
    Save(40);
    EXPECT_EQ(Cloud(), playedOn);
    Save(40);
    EXPECT_EQ(Cloud(), playedOn);
    AnswerQuestion("yes");
    EXPECT_EQ(Stock("resource_wood"), 90);
}

TEST_F(MovingHouse, StaysWithThisOneIfThePlayerLikes)
{
    PlayOnThePhone();
    PlayOn(Desk);
    std::string own = Collection::GameData()->UID.Value();
    KeyTexts before = Cloud();
    ASSERT_TRUE(stage.Sees(Question));
    stage.Key(Key::Back);
    stage.Run(1);
    EXPECT_FALSE(stage.Sees(Question));
    for (int looks = 0; looks < 2; ++looks)
    {
        Touch();
        Save(40);
    }
    stage.Run(1);
    EXPECT_FALSE(stage.Sees(Question));
    EXPECT_EQ(Cloud(), before) << "the question is put off until the next start";

    PlayOn(Desk);
    AnswerQuestion("no");
    EXPECT_EQ(Collection::GameData()->UID, own);
    Save(40);
    EXPECT_NE(Cloud(), before) << "and saves it from now on";
}

TEST_F(MovingHouse, IsNotChosenByWhoeverGoesOnTapping)
{
    PlayOnThePhone();
    StartOn(Desk);
    EXPECT_FALSE(stage.Sees(Question));
    const Vec2 yes = stage.Find(std::string(Question) + "/body/yes")->WorldPosition();
    for (int taps = 0; taps < 8; ++taps)
    {
        stage.Press(yes);
        stage.Release();
        stage.Run(0.3);
    }
    AnswerQuestion("yes");
}

// Else the gems would be on the island that is left.
TEST_F(MovingHouse, ClosesTheCounterForTheQuestion)
{
    PlayOnThePhone();
    StartOn(Desk);
    StampSheet::instance->Show({.Id = "gems.third", .Price = "", .Currency = "", .Stamps = 5}, 6, [](bool) {});
    stage.Run(2);
    EXPECT_TRUE(stage.Sees(Question));
    EXPECT_FALSE(StampSheet::instance->IsShown());
}

// Somebody may close the program to think the question over.
TEST_F(MovingHouse, KeepsTheStoryThatWaitsBehindTheQuestion)
{
    PlayOnThePhone();
    PlayOn(Desk);
    ASSERT_TRUE(stage.Sees(Question));
    ASSERT_FALSE(Collection::GetStories().empty()) << "each new island begins with one";
    Quit();
    PlayOn(Desk);
    AnswerQuestion("no");
    ASSERT_FALSE(Collection::GetStories().empty());
    AnswerStories();
    LogbookHistory told = LogbookFile::Load();
    EXPECT_EQ(std::ranges::count(told, told.at(2).text, &LogbookData::text), 1) << "though it was open twice before";
}

TEST_F(MovingHouse, TellsWhenThisIslandWasPlayed)
{
    PlayOn(Desk);
    PlayOnThePhone();
    PlayOn(Desk, {"ReadData", "WriteData"}); // the cloud is away, and the island is played on
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromMinutes(95));
    stage.Run(5);
    DateTime played = Clocks::LocalNow();
    Save();
    Kill();
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromMinutes(95));
    PlayOn(Desk);
    ASSERT_TRUE(stage.Sees(Question));
    EXPECT_THAT(RecoveryView::instance->here.day->Content(), testing::HasSubstr(played.Write("HH:mm")));
}

TEST_F(MovingHouse, LeavesTheLogbookOfTheOtherIslandBehind)
{
    PlayOnThePhone();
    PlayOn(Desk, {"ReadData"});
    AnswerStories();
    const Text opening = LogbookFile::Load().at(2).text;
    PlayOn(Desk);
    AnswerQuestion("yes");
    AnswerStories();
    EXPECT_EQ(std::ranges::count(LogbookFile::Load(), opening, &LogbookData::text), 1) << "both islands begin with it";
}

TEST_F(MovingHouse, ShowsTheLastPlaceThatHasAPicture)
{
    PlayOn(Desk);
    Discover("<one id='explore_ridge'/>", 5);
    int before = GameSummary::Of(*Collection::GameData()).Progress;
    Data::Hourglass::AddOffset(TimeSpan::FromMinutes(1));
    Data::HuntExplore* home = Logic::HuntHome::Make("");
    Collection::AddObject(home);
    Logic::LockExtension::Unlock(home);
    GameSummary summary = GameSummary::Of(*Collection::GameData());
    EXPECT_EQ(summary.Progress, before + 1);
    EXPECT_EQ(summary.Landmark, "explore_ridge");
}

// The evening found no new place, so both islands look equally far.
TEST_F(MovingHouse, BringsBackAnEveningThatOnlyThisDeviceHasLost)
{
    PlayOnThePhone();
    Touch();
    Quit();
    const std::vector<std::string> before = Installation::SaveLoad().FindSaveGames();
    PlayOn(Phone);
    EXPECT_FALSE(stage.Sees(Question));
    Touch();
    SetStock("resource_wood", 90);
    Save(3);
    Quit();
    for (const std::string& save : Installation::SaveLoad().FindSaveGames())
        if (!std::ranges::count(before, save)) Files::Delete(save);
    PlayOn(Phone);
    EXPECT_EQ(Stock("resource_wood"), 70);
    AnswerQuestion("yes");
    EXPECT_EQ(Stock("resource_wood"), 90);
}

// Trouble comes when the player has said yes, or before anybody could ask.
TEST_F(MovingHouse, LosesNothingToADriveThatFails)
{
    PlayOnThePhone();
    KeyTexts before = Cloud();
    struct Case
    {
        const char* What;
        std::set<std::string> Failing;
        bool IsSlow, IsAsked;
    };
    for (const Case& c : {Case{"gone", {"ReadData", "WriteData"}, false, false}, Case{"full", {"WriteData"}, false, true},
                          Case{"slow in the middle of an upload", {}, true, true}})
    {
        PlayOn(Desk, c.Failing);
        if (c.IsSlow) backend->Hold();
        EXPECT_EQ(stage.Sees(Question), c.IsAsked) << c.What;
        if (c.IsAsked) AnswerQuestion("yes");
        EXPECT_EQ(Stock("resource_wood"), c.IsAsked ? 70 : 0) << c.What;

        SetStock("resource_wood", 33);
        Save(40);
        EXPECT_EQ(Cloud(), before) << c.What;
        backend->Failing.clear(); // it is there again
        backend->Release();
        stage.Run(1);
        Save(40);
        stage.Run(1);
        EXPECT_EQ(stage.Sees(Question), !c.IsAsked) << c.What;
        EXPECT_EQ(Cloud() == before, !c.IsAsked) << "a better game waits there for an answer; " << c.What;

        PlayOn(Desk, {"ReadData"});
        EXPECT_EQ(Stock("resource_wood"), 33) << "the device's own disk never failed; " << c.What;
        Installation::SaveLoad().DeleteAll();
        SetCloud(before);
    }
}

// A folder without its drive is an empty one. Who isn't told plays on an old island.
TEST_F(MovingHouse, TellsThatTheDriveIsAwayAndWritesNothingIntoItsPlace)
{
    constexpr const char* CantBeReached = "The shared folder can't be reached. Your island is kept on this computer.";
    Files::SetRoot(Phone);
    Preferences::Reload();
    Preferences::Set("cloud_folder", "/drive");
    Preferences::Save();
    PlayOnThePhone();
    Quit();
    const KeyTexts before = Cloud();
    for (const auto& [name, text] : before) Files::Delete(std::string(Drive) + "/" + name);
    PlayOn(Phone);
    EXPECT_TRUE(stage.Sees(CantBeReached));
    Touch();
    Save(40);
    EXPECT_TRUE(Cloud().empty());
    SetCloud(before);
    Save(40); // finds that out
    Save();
    EXPECT_TRUE(Cloud() != before);

    for (const auto& [name, text] : Cloud()) Files::Delete(std::string(Drive) + "/" + name);
    PlayOn(Phone);
    Save(25 * 60);
    Save(40);
    EXPECT_FALSE(Cloud().empty()) << "somebody has emptied it for good";
}

TEST_F(MovingHouse, LeavesAGameInTheCloudThatCannotBePlayedHere)
{
    PlayOnThePhone();
    Collection::CookBookVersion()->Version += 1;
    Save(40);
    KeyTexts before = Cloud();
    PlayOn(Desk);
    EXPECT_FALSE(stage.Sees(Question)) << "it needs a newer program";
    EXPECT_TRUE(stage.Sees(NeedsNewer));
    Save(40);
    Save(40);
    EXPECT_EQ(Cloud(), before);
}

// A newer program may know more kinds of things (docs/saves.md). Then this one can read the version, and no more.
TEST_F(MovingHouse, LeavesAGameInTheCloudThatOnlyNewerProgramsCanRead)
{
    PlayOnThePhone();
    SetCloud(CloudWith(SaveLoad::Encode(SaveOfNewerProgram())));
    KeyTexts cloud = Cloud();
    for (const char* device : {Desk, Phone})
    {
        PlayOn(device);
        EXPECT_FALSE(stage.Sees(Question)) << "not even about an older one";
        EXPECT_TRUE(stage.Sees(NeedsNewer)) << device;
        Save(40);
        Save(40);
        EXPECT_EQ(Cloud(), cloud) << device;
    }
}

TEST_F(MovingHouse, KeepsAForcedGameForANewerProgram)
{
    PlayOnThePhone();
    KeyTexts cloud = CloudThatForces("saveGame0");
    cloud["recover"] = SaveLoad::Encode(SaveOfNewerProgram());
    SetCloud(cloud);
    PlayOn(Phone);
    EXPECT_TRUE(stage.Sees(NeedsNewer));
    Save(40);
    Save(40);
    EXPECT_EQ(Cloud(), cloud);
}

TEST_F(MovingHouse, KeepsTheBetterGameInTheCloudWhenItDoesNotStartHere)
{
    PlayOnThePhone();
    PlayOn(Desk);
    std::string own = Collection::GameData()->UID.Value();
    ASSERT_TRUE(stage.Sees(Question));
    stage.Tap(*stage.Find("two islands/body/yes"));
    EXPECT_TRUE(stage.RunUntil(&FetchedGame::IsOnTrial, 5));
    FetchedGame::Try(); // its only one
    stage.Run(5);
    EXPECT_TRUE(Game::IsReady());
    EXPECT_EQ(Collection::GameData()->UID, own);
    KeyTexts before = Cloud();
    Save(40);
    Save(40);
    EXPECT_EQ(Cloud(), before);
    PlayOn(Desk);
    EXPECT_TRUE(stage.Sees(Question)) << "perhaps it works now";
}

TEST_F(MovingHouse, GoesOnWithOneOfTheTwoWheneverTheProgramEnds)
{
    PlayOnThePhone();
    KeyTexts cloud = Cloud();
    for (int frames : {0, 1, 3, 6, 10, 20, 40, 60, 90, 150})
    {
        PlayOn(Desk);
        ASSERT_TRUE(stage.Sees(Question)) << frames;
        stage.Tap(*stage.Find("two islands/body/yes"));
        for (int i = 0; i < frames; ++i) stage.Step();
        PlayOn(Desk);
        EXPECT_TRUE(Stock("resource_wood") == 70 || stage.Sees(Question)) << frames;
        SetCloud(cloud);
        Installation::SaveLoad().DeleteAll();
        Preferences::DeleteAll();
        Preferences::Save();
    }
}

// Nobody finds a new place each evening.
TEST_F(MovingHouse, AsksWheneverAnotherDeviceHasPlayedSince)
{
    PlayOn(Phone);
    SetStock("resource_wood", 7);
    for (int times = 0; times < 3; ++times) Save(3);
    PlayOn(Desk);
    AnswerQuestion("yes");
    EXPECT_EQ(Stock("resource_wood"), 7) << "not even a first place";
    Installation::SaveLoad().DeleteAll();
    Preferences::DeleteAll();
    Preferences::Save();
    PlayOnThePhone();
    PlayOn(Desk);
    AnswerQuestion("yes");
    SetStock("resource_wood", 90);
    Save(40);
    PlayOn(Phone);
    AnswerQuestion("no");
    PlayOn(Phone);
    EXPECT_FALSE(stage.Sees(Question)) << "it was answered";
    SetStock("resource_wood", 11);
    Save(40);
    PlayOn(Desk);
    AnswerQuestion("yes");
    EXPECT_EQ(Stock("resource_wood"), 11);
}

// However short ago the cloud got a game.
TEST_F(MovingHouse, TakesTheLastMinutesAlong)
{
    PlayOnThePhone();
    for (bool isPutAway : {false, true})
    {
        Touch();
        stage.Run(1);
        SetStock("resource_wood", isPutAway ? 82 : 81);
        if (isPutAway)
        {
            stage.Pause(true);
            for (int looks = 0; looks < 3; ++looks) App::StepWhilePaused();
        }
        else
            Quit();
        PlayOn(isPutAway ? Phone : Desk);
        AnswerQuestion("yes");
        EXPECT_EQ(Stock("resource_wood"), isPutAway ? 82 : 81);
    }
}

TEST_F(MovingHouse, WaitsForAGameThatIsStillOnItsWayThere)
{
    PlayOnThePhone();
    KeyTexts whole = Cloud(), early = {{"info", whole["info"]}};
    for (const FileInfo& file : Files::List(Drive)) Files::Delete(std::string(Drive) + "/" + file.Name);
    SetCloud(early);
    PlayOn(Desk);
    Save(40);
    EXPECT_EQ(Cloud(), early);

    std::string slot = Data::Json::Read(whole["info"])["infoValues"].Items().back()["keyId"].AsText();
    early[slot] = whole[slot].substr(0, whole[slot].size() / 2);
    SetCloud(early);
    Save(40);
    EXPECT_EQ(Cloud(), early) << "half of it is there";
    EXPECT_FALSE(stage.Sees(Question));

    SetCloud(whole);
    stage.Run(21);
    EXPECT_TRUE(stage.Sees(Question));

    for (const auto& [name, text] : whole)
        if (name != "info") Files::Delete(std::string(Drive) + "/" + name);
    early = Cloud();
    PlayOn(Desk);
    Save(40);
    EXPECT_EQ(Cloud(), early) << "another start changes nothing";
    Save(25 * 60);
    stage.Run(21);
    Save(40);
    EXPECT_NE(Cloud(), early) << "it never came";
    early = Cloud();
    PlayOn(Desk);
    Save(40);
    EXPECT_NE(Cloud(), early) << "and isn't waited for again";
}

TEST_F(MovingHouse, TakesAForcedGameOnceAndWithoutAQuestion)
{
    PlayOnThePhone();
    KeyTexts cloud = CloudThatForces("saveGame0");
    SetCloud(cloud);
    for (bool isFirst : {true, false})
    {
        PlayOn(Desk, {"WriteData"}); // so it stays there
        stage.Run(3);
        EXPECT_FALSE(stage.Sees(Question));
        EXPECT_EQ(Collection::GameData()->UID, game);
        EXPECT_EQ(Stock("resource_wood"), isFirst ? 70 : 99) << "what was played since then would be lost";
        SetStock("resource_wood", 99);
        Save();
    }
    PlayOn(Desk);
    Save(40);
    EXPECT_EQ(Cloud().count("recover"), 0u);
}

TEST_F(MovingHouse, TakesAForcedGameWheneverTheProgramEnds)
{
    PlayOnThePhone();
    KeyTexts cloud = CloudThatForces("saveGame0");
    for (int frames : {0, 4, 5, 6, 20, 60, 120})
    {
        SetCloud({{"info", "{}"}});
        PlayOn(Desk);
        Discover("<one id='explore_ridge'/><one id='explore_palms'/><one id='explore_reef'/>", 5);
        Save();
        SetCloud(cloud);
        StartOn(Desk);
        for (int i = 0; i < frames; ++i) stage.Step();
        PlayOn(Desk);
        stage.Run(3);
        EXPECT_EQ(Collection::GameData()->UID, game) << frames;
        EXPECT_EQ(Stock("resource_wood"), 70) << frames;
        Preferences::DeleteAll();
        Preferences::Save();
        Installation::SaveLoad().DeleteAll();
    }
}

// It may be from before something went wrong, and so less far than what the phone has.
TEST_F(MovingHouse, AsksNothingAboutTheIslandThatAForcedOneReplaces)
{
    PlayOn(Phone);
    SetStock("resource_wood", 7);
    Save(3);
    const std::string early = Cloud().at("saveGame5");
    PlayOnThePhone();
    KeyTexts cloud = CloudThatForces("saveGame0");
    cloud["recover"] = early;
    SetCloud(cloud);
    for (int starts = 0; starts < 2; ++starts)
    {
        PlayOn(Phone);
        stage.Run(3);
        EXPECT_EQ(Stock("resource_wood"), 7);
        EXPECT_FALSE(stage.Sees(Question));
    }
}

// The program ends each time before the game is ready. The second game has as many tries as the first.
TEST_F(MovingHouse, TriesEachForcedGameMoreThanOnce)
{
    PlayOnThePhone();
    std::vector<KeyTexts> clouds = {CloudThatForces("saveGame5"), CloudThatForces("saveGame0")};
    ASSERT_NE(clouds[0]["recover"], clouds[1]["recover"]);
    for (const KeyTexts& cloud : clouds)
    {
        SetCloud(cloud);
        for (int tries = 1; tries <= 2; ++tries)
        {
            StartOn(Desk);
            EXPECT_TRUE(stage.RunUntil([] { return !Game::IsReady(); }, 5)) << "try " << tries;
        }
    }
    PlayOn(Desk);
    EXPECT_EQ(Collection::GameData()->UID, game);
}

TEST_F(MovingHouse, IsSavedAgainAfterAnotherDeviceHasStartedOver)
{
    PlayOnThePhone();
    for (const FileInfo& file : Files::List(Drive)) Files::Delete(std::string(Drive) + "/" + file.Name);
    Save(40); // finds that out
    Save();
    EXPECT_EQ(Cloud().count("saveGame5"), 1u);
}

TEST_F(MovingHouse, IsNotAskedAboutWhenItsCloudIsAnothersByNow)
{
    PlayOnThePhone();
    PlayOn(Desk);
    ASSERT_TRUE(stage.Sees(Question));
    SocialManager::GetConnection<BackendConnection>()->DeleteAll([](bool) {});
    stage.Run(2);
    EXPECT_FALSE(stage.Sees(Question));
}

// Otherwise a beginner's island would take the place of one that was played for weeks.
TEST_F(MovingHouse, IsTheBackupWhenSomebodyStartsOverWithoutHavingSeenIt)
{
    PlayOnThePhone();
    for (int newerBy : {0, 1})
    {
        PlayOn(Phone);
        Collection::CookBookVersion()->Version += newerBy;
        Game::ScheduleAutoSave();
        Save(40);
        PlayOn(Desk);
        Save();
        SocialManager::GetConnection<BackendConnection>()->DeleteAll([](bool) {});
        stage.Run(2);
        EXPECT_EQ(CloudGame::Unpack(Cloud()["backup"])->Id, game) << newerBy;
    }
}

TEST_F(MovingHouse, IsForgottenWhenThePlayerStartsOver)
{
    PlayOnThePhone();
    std::optional<bool> isDone;
    SocialManager::GetConnection<BackendConnection>()->DeleteAll([&](bool done) { isDone = done; });
    stage.Run(0.5);
    EXPECT_EQ(isDone, true);
    KeyTexts cloud = Cloud();
    ASSERT_EQ(cloud.size(), 1u);
    EXPECT_EQ(CloudGame::Unpack(cloud["backup"])->Id, game);
    PlayOn(Desk);
    EXPECT_FALSE(stage.Sees(Question));
    for (int slots : {1, 2, 3})
    {
        Save(3);
        EXPECT_EQ(Cloud().size(), size_t(slots + 2)) << "with the backup and the index";
    }
}

TEST_F(MovingHouse, TakesAForgottenWindowForNoNewerIsland)
{
    PlayOnThePhone();
    Touch();
    Save(40);
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromMinutes(20));
    PlayOn(Desk);
    AnswerQuestion("yes");
    Touch();
    Save();
    Quit();

    PlayOn(Phone, {"ReadData", "WriteData"}); // open since before, and nobody is there
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromMinutes(95));
    stage.Run(5);
    Quit();
    PlayOn(Phone);
    ASSERT_TRUE(stage.Sees(Question));
    EXPECT_TRUE(RecoveryView::instance->there.frame->IsShown());
}

// A new device was started before the shared folder had brought anything, and has an index of its own.
TEST_F(MovingHouse, WritesOverNoGameThatCameLate)
{
    PlayOnThePhone();
    KeyTexts late = Cloud();
    for (const auto& [name, text] : late) Files::Delete(std::string(Drive) + "/" + name);
    PlayOn(Desk);
    Save();
    for (const auto& [name, text] : Cloud()) late.erase(name);
    ASSERT_FALSE(late.empty());
    SetCloud(late);
    for (int times = 0; times < 3; ++times) Save(40);
    KeyTexts now = Cloud();
    for (const auto& [name, text] : late) EXPECT_EQ(now[name], text) << name;
    AnswerQuestion("yes");
    EXPECT_EQ(Collection::GameData()->UID, game);
}

// Each file may come by itself, also before the index that names it.
TEST_F(MovingHouse, WritesOverNoGameWhoseIndexIsLate)
{
    PlayOnThePhone();
    PlayOn(Desk);
    AnswerQuestion("yes");
    Touch();
    Quit();
    const KeyTexts before = Cloud();
    PlayOn(Phone);
    AnswerQuestion("yes");
    Touch();
    SetStock("resource_wood", 90);
    Save(40);
    const KeyTexts after = Cloud();
    KeyTexts early = after;
    early["info"] = before.at("info");
    ASSERT_NE(early, before);

    SetCloud(early);
    PlayOn(Desk);
    Save(40);
    Quit();
    EXPECT_EQ(Cloud(), early);
    SetCloud(after);
    PlayOn(Desk);
    AnswerQuestion("yes");
    EXPECT_EQ(Stock("resource_wood"), 90);
}

// Both saved while their folders were apart: the index is the phone's, and names a game that gave way to the desk's evening.
TEST_F(MovingHouse, WaitsNoEveningForAGameThatGaveWay)
{
    PlayOnThePhone();
    float wood = 70;
    for (const char* slot : {"saveGame4", "saveGame0"}) // the phone's newest is in the second
    {
        SCOPED_TRACE(slot);
        KeyTexts mixed = Cloud();
        PlayOn(Desk);
        AnswerQuestion("yes");
        Touch();
        SetStock("resource_wood", ++wood);
        Save(40);
        mixed[slot] = Cloud()["saveGame0"];
        SetCloud(mixed);
        PlayOn(Phone);
        EXPECT_FALSE(stage.Sees(Question)) << "the desk's index may be on its way";
        LeaveOpen(6);
        stage.Run(21);
        AnswerQuestion("yes");
        EXPECT_EQ(Stock("resource_wood"), wood);
        Touch();
        Save(40);
    }
}

TEST_F(MovingHouse, AsksOnceAboutAGameThatTheIndexDoesNotKnow)
{
    PlayOnThePhone();
    KeyTexts cloud = Cloud();
    Data::Json index = Data::Json::Read(cloud["info"]);
    std::string newest = index["infoKeys"].Items().back().AsText();
    for (const char* list : {"infoKeys", "infoValues"})
    {
        std::vector<Data::Json> known = index[list].Items();
        known.pop_back();
        index.Set(list, known);
    }
    Files::WriteWhole(std::string(Drive) + "/info", index.Write());
    PlayOn(Desk);
    AnswerQuestion("no");
    for (int times = 0; times < 3; ++times)
    {
        Save(40);
        EXPECT_FALSE(stage.Sees(Question));
    }
    EXPECT_NE(Cloud()[newest], cloud[newest]) << "the player wants this island";
}

// Players leave the window open and go to the other device.
TEST_F(MovingHouse, IsSavedWhenThePlayerWalksAwayAndLookedAtWhenTheyAreBack)
{
    PlayOnThePhone();
    Touch();
    const KeyTexts before = Cloud();
    LeaveOpen(1);
    stage.Run(1);
    EXPECT_EQ(Cloud(), before);
    LeaveOpen(2);
    stage.Run(1);
    EXPECT_NE(Cloud(), before);

    EXPECT_TRUE(LooksAtCloud([this] { Touch(); }));
}

TEST_F(MovingHouse, IsLookedAtWhenThePlayerIsBackAtAnyWindow)
{
    PlayOnThePhone();
    Touch();
    Save();
    Quit();
    PlayOn(Phone); // a glance
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromMinutes(10));
    EXPECT_TRUE(LooksAtCloud([this] { Touch(); }));
    EXPECT_FALSE(LooksAtCloud([this] { Touch(); }));

    stage.Pause(true);
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromMinutes(10));
    EXPECT_TRUE(LooksAtCloud([this] { stage.Pause(false); }));

    stage.SetUtc(Clocks::UtcNow() - TimeSpan::FromDays(400)); // the clock is put right
    EXPECT_TRUE(LooksAtCloud([this] { Touch(); }));
}

// The game was open when the lid was closed. What the other device has brought since comes when the computer is awake.
TEST_F(MovingHouse, WaitsForTheOtherDeviceWhenTheComputerHasSlept)
{
    PlayOnThePhone();
    for (bool isSavedBefore : {false, true})
    {
        Touch();
        stage.Run(1);
        if (isSavedBefore) Save(5);
        const KeyTexts before = Cloud();
        stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromDays(1));
        EXPECT_TRUE(LooksAtCloud([] { Game::ScheduleAutoSave(); }));
        Save(1);
        EXPECT_EQ(Cloud(), before) << isSavedBefore;
        Save(2);
        EXPECT_NE(Cloud(), before) << isSavedBefore;
    }
}

// … and nobody is advised to give away what was played before the lid was closed.
TEST_F(MovingHouse, KnowsTheEveningBeforeTheComputerSlept)
{
    PlayOnThePhone();
    Touch();
    Quit();
    const KeyTexts morning = Cloud();
    PlayOn(Phone);
    Touch();
    Quit();
    const KeyTexts phones = Cloud();

    SetCloud(morning);
    PlayOn(Desk);
    AnswerQuestion("yes");
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromMinutes(95));
    stage.Run(5);
    for (int times = 0; times < 5; ++times) Touch();
    SetCloud(phones);
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromHours(9));
    backend->Hold(); // the drive wakes, too
    stage.Run(5);
    backend->Release();
    stage.Run(1);
    ASSERT_TRUE(stage.Sees(Question));
    EXPECT_TRUE(RecoveryView::instance->here.frame->IsActive());
}

// A laptop that sleeps every night, and is never ended, still knows where the phone's game went on.
TEST_F(MovingHouse, KnowsThePhonesEveningAfterFiftyNightsAsleep)
{
    PlayOnThePhone();
    for (int times = 0; times < 150; ++times) Touch();
    Save(3);
    Quit();
    PlayOn(Desk);
    AnswerQuestion("yes");
    for (int nights = 0; nights < 50; ++nights)
    {
        stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromHours(10));
        stage.Run(3);
        Touch();
        Touch();
    }
    Save(3);
    Quit();
    PlayOn(Phone);
    ASSERT_TRUE(stage.Sees(Question));
    EXPECT_TRUE(RecoveryView::instance->there.frame->IsActive()) << "seven weeks are there";
}

TEST_F(MovingHouse, LosesNoEveningToASharedFolderThatIsLate)
{
    PlayOnThePhone();
    Touch();
    Quit();
    BringNewer(PhonesCopy, DesksCopy);

    drive = DesksCopy;
    PlayOn(Desk);
    AnswerQuestion("yes");
    Touch();
    SetStock("resource_wood", 90);
    Save(60);
    Quit();

    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromDays(1));
    drive = PhonesCopy;
    PlayOn(Phone);
    Quit(); // yesterday's evening isn't there
    PlayOn(Phone);
    Touch();
    Save();
    BringNewer(DesksCopy, PhonesCopy);
    BringNewer(PhonesCopy, DesksCopy);
    PlayUntilAsked();
    AnswerQuestion("yes");
    EXPECT_EQ(Stock("resource_wood"), 90);
}

// The player says yes to the island of the day before yesterday, as yesterday's isn't there yet.
TEST_F(MovingHouse, AsksAgainWhenALaterEveningComes)
{
    PlayOnThePhone();
    Touch();
    Quit();
    BringNewer(PhonesCopy, DesksCopy);
    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromDays(1));
    PlayOn(Phone);
    Touch();
    SetStock("resource_wood", 90);
    Save(60);
    Quit();

    drive = DesksCopy;
    PlayOn(Desk);
    AnswerQuestion("yes");
    EXPECT_EQ(Stock("resource_wood"), 70);
    Touch();
    Save();
    BringNewer(PhonesCopy, DesksCopy);
    BringNewer(DesksCopy, PhonesCopy);
    PlayUntilAsked();
    AnswerQuestion("yes");
    EXPECT_EQ(Stock("resource_wood"), 90);
}

// Evenings at either computer, while files come one by one within two minutes. Each evening finds a piece of wood.
TEST_F(MovingHouse, KeepsEveryEveningInWhateverOrderFilesCome)
{
    Random luck(1);
    auto playOn = [this](int seconds)
    {
        Touch();
        stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromSeconds(seconds));
        Save();
        if (stage.Sees(Question)) AnswerQuestion("yes");
    };
    for (int evening = 1; evening <= 40; ++evening)
    {
        const bool isAtDesk = luck.Range(0, 2) == 1;
        const std::string here = isAtDesk ? DesksCopy : PhonesCopy, there = isAtDesk ? PhonesCopy : DesksCopy;
        BringNewer(here, there, "nothing"); // but the folder is there
        drive = here;
        PlayOn(isAtDesk ? Desk : Phone);
        std::vector<const char*> files = {"info", "saveGame0", "saveGame4", "saveGame5"};
        for (; !files.empty(); files.pop_back())
        {
            std::swap(files.back(), files[size_t(luck.Range(0, int(files.size())))]);
            playOn(luck.Range(0, 28));
            BringNewer(there, here, files.back());
        }
        BringNewer(here, there);
        stage.Run(21); // until the game looks again for what was missing
        for (int minutes = 0; minutes < 3; ++minutes) playOn(60);
        SetStock("resource_wood", float(Stock("resource_wood") + 1));
        playOn(60);
        ASSERT_EQ(Stock("resource_wood"), evening);
        Quit();
        if (luck.Range(0, 2)) BringNewer(here, there);
        stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromHours(luck.Range(1, 30)));
    }
}

TEST_F(MovingHouse, TellsOnceThatTheFolderTakesNothing)
{
    constexpr const char* TakesNothing =
        "The shared folder takes nothing: it may be gone, full, or read-only. Your island is kept on this computer.";
    PlayOn(Phone, {"WriteData"});
    Save(3);
    EXPECT_TRUE(stage.Sees(TakesNothing));
    stage.Run(10);
    Save(3);
    EXPECT_FALSE(stage.Sees(TakesNothing));
}
