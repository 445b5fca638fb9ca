#include "support/Playing.h"

#include "content/records/game/GameData.h"
#include "content/store/Collection.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "services/outside/Outside.h"
#include "shell/StartOver.h"
#include "support/FaultyBackend.h"
#include "ui/game/Game.h"

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;

namespace
{

class StartingOver : public Playing
{
protected:
    StartingOver() { stage.Disk().MakeFolder("/drive"); }
    ~StartingOver() override { Outside::Reset(); }

    // An island with a story in its logbook and 70 pieces of wood.
    void PlayForAWhile()
    {
        Outside::Backend = &(backend = std::make_unique<FaultyBackend>("/drive"), *backend);
        ASSERT_EQ(Start(), "");
        AnswerStories();
        SetStock("resource_wood", 70);
        Preferences::Set("garden_save", "lettuce");
        Preferences::Save();
        for (int times = 0; times < 2; ++times)
        {
            Game::ScheduleAutoSave();
            stage.Run(1);
        }
        old = Collection::GameData()->UID.Value();
    }

    void StartAgain()
    {
        stage.Tap(*stage.Find("settings key"));
        stage.Run(0.6);
        stage.Tap(*stage.Find("settings/body/start again"));
        stage.Run(0.6);
        stage.Tap(*stage.Find("start again/body/answers/yes"));
        stage.Run(1.2);
        stage.Tap(*stage.Find("start again/body/answers/yes"));
    }

    static constexpr const char* Cloud = "/drive/thornwake-cloud";

    bool IsNew() { return Collection::GameData()->UID != old; }
    static bool HasLogbook() { return Files::Exists(Files::Data() + "/Logbook.save"); }

    std::unique_ptr<FaultyBackend> backend;
    std::string old;
};

}

TEST_F(StartingOver, BringsAnIslandThatIsReallyNew)
{
    PlayForAWhile();
    EXPECT_TRUE(HasLogbook());
    StartAgain();
    stage.Run(0.1);
    EXPECT_FALSE(stage.Sees("Yes")) << "nothing more is asked";
    stage.Run(2);
    EXPECT_TRUE(stage.RunUntil(&Game::IsReady, 10));
    stage.Run(2);
    EXPECT_TRUE(IsNew());
    EXPECT_EQ(Stock("resource_wood"), 0);
    EXPECT_FALSE(Preferences::Has("garden_save"));
    EXPECT_FALSE(stage.Sees("two islands")) << "the cloud has forgotten it, too";
    std::string fresh = Collection::GameData()->UID.Value();
    Quit();
    ASSERT_EQ(Start(), "");
    EXPECT_EQ(Collection::GameData()->UID, fresh);
}

TEST_F(StartingOver, AsksTwiceAndMayBeLeft)
{
    PlayForAWhile();
    stage.Tap(*stage.Find("settings key"));
    stage.Run(0.6);
    stage.Tap(*stage.Find("settings/body/start again"));
    stage.Run(0.6);
    stage.Tap(*stage.Find("start again/body/answers/yes"));
    EXPECT_TRUE(stage.Sees("Really everything. The kettle too."));
    stage.Key(Key::Back);
    stage.Run(15);
    EXPECT_FALSE(IsNew());
    EXPECT_FALSE(stage.Sees("start again/body"));
    EXPECT_TRUE(stage.Sees("settings/body/start again")) << "it was asked from there";
}

// A cloud that is silent keeps nobody, and one that can't be emptied neither.
TEST_F(StartingOver, NeedsNoCloud)
{
    for (bool isSilent : {true, false})
    {
        PlayForAWhile();
        backend->Failing = {"WriteData"};
        if (isSilent) backend->Hold();
        StartAgain();
        stage.Run(isSilent ? 12 : 2);
        EXPECT_TRUE(stage.RunUntil(&Game::IsReady, 10));
        EXPECT_TRUE(IsNew());
        Quit();
        StartOver::Begin();
    }
}

// From the second yes on, after each single step on the disk; the cloud lies there, too.
TEST_F(StartingOver, LeavesTheWholeIslandOrNoneWhereverThePowerFails)
{
    for (auto loss : {MemoryDisk::Loss::Names, MemoryDisk::Loss::Bytes})
    {
        bool isThrough = false;
        for (int steps = 0; !isThrough; ++steps)
        {
            PlayForAWhile();
            int before = stage.Disk().StepsTaken();
            stage.Disk().CutPowerAfter(steps);
            StartAgain();
            stage.Run(1);
            isThrough = stage.Disk().StepsTaken() - before <= steps;
            stage.Disk().PowerUp(loss);
            Preferences::Reload();
            Kill();

            Outside::Backend = &(backend = std::make_unique<FaultyBackend>("/drive"), *backend);
            ASSERT_EQ(Start(), "");
            stage.Run(2);
            SCOPED_TRACE(testing::Message() << "after " << steps << " steps");
            EXPECT_EQ(Stock("resource_wood"), IsNew() ? 0 : 70);
            EXPECT_NE(HasLogbook(), IsNew());
            EXPECT_NE(Preferences::Has("garden_save"), IsNew());
            EXPECT_FALSE(stage.Sees("two islands"));
            EXPECT_TRUE(IsNew() || !isThrough);
            Quit();
            StartOver::Begin();
            for (const FileInfo& file : Files::List(Cloud)) Files::Delete(std::string(Cloud) + "/" + file.Name);
        }
    }
}
