#include "support/Playing.h"

#include "content/records/game/CookBookVersion.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"
#include "services/backend/FetchedGame.h"
#include "shell/DataLoader.h"
#include "shop/PartPopupView.h"
#include "ui/game/Game.h"
#include "ui/messages/PopupManagerView.h"

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;
using Data::Installation;

namespace
{

class Reloading : public Playing
{
protected:
    // A game with so much wood, as its save has it. It is left on this device.
    std::string PlayElsewhere(float wood, int newerBy = 0)
    {
        Start();
        SetStock("resource_wood", wood);
        Collection::CookBookVersion()->Version += newerBy;
        std::string bytes = *Installation::SaveLoad().GameDataToByteArray(Collection::GameData());
        Installation::SaveLoad().DeleteAll();
        Kill();
        return bytes;
    }

    bool WaitForGame()
    {
        stage.Run(2); // the old one is behind the splash
        bool isReady = stage.RunUntil(&Game::IsReady, 10);
        stage.Run(2);
        return isReady;
    }
};

}

TEST_F(Reloading, GoesOnWithTheOtherGameAndSavesIt)
{
    std::string other = PlayElsewhere(7);
    std::vector<std::string> errors;
    Trackable listener;
    Log::Line.Add(&listener,
                  [&](Log::Level level, const std::string& line)
                  {
                      if (level == Log::Level::Error) errors.push_back(line);
                  });
    Start();
    SetStock("resource_wood", 1);
    for (int times = 0; times < 2; ++times)
    {
        EXPECT_TRUE(Game::ReloadWithGame(other));
        stage.Run(0.9);
        EXPECT_TRUE(stage.Find("reload"));
        EXPECT_TRUE(WaitForGame());
        EXPECT_FALSE(stage.Find("reload"));
        EXPECT_EQ(Stock("resource_wood"), 7);
        SetStock("resource_wood", 8);
        AnswerStories();
        Game::ScheduleAutoSave();
        stage.Run(1);
        EXPECT_EQ(Stock("resource_wood"), 8);
    }
    Kill();
    Start();
    EXPECT_EQ(Stock("resource_wood"), 8);
    EXPECT_EQ(errors, std::vector<std::string>());
}

// The one that was left must not pass for the other.
TEST_F(Reloading, StaysOnTrialWhenTheProgramIsPutAwayMeanwhile)
{
    std::string other = PlayElsewhere(7);
    Start();
    EXPECT_TRUE(Game::ReloadWithGame(other));
    EXPECT_FALSE(Game::ReloadWithGame(other)) << "one at a time";
    stage.Pause(true);
    stage.Pause(false);
    stage.Run(0.5);
    EXPECT_TRUE(FetchedGame::IsOnTrial());
    EXPECT_TRUE(WaitForGame());
    EXPECT_FALSE(FetchedGame::IsOnTrial());
    EXPECT_EQ(Stock("resource_wood"), 7);
}

TEST_F(Reloading, LeavesPopupsThatStillClose)
{
    std::string other = PlayElsewhere(7);
    Start();
    for (bool isReloaded : {false, true})
    {
        if (isReloaded) ASSERT_TRUE(Game::ReloadWithGame(other) && WaitForGame());
        PartPopupView::CreatePartPopup(Collection::GetObject<Data::Part>("part_clockwork"));
        stage.Run(1);
        ASSERT_TRUE(stage.Sees("part_clockwork"));
        stage.Tap(*stage.Find("part_clockwork/close"));
        stage.Run(1);
        EXPECT_FALSE(stage.Sees("part_clockwork")) << isReloaded;
    }
}

TEST_F(Reloading, LeavesTheGameThatWasPlayedWhenTheOtherCannotComeIn)
{
    std::string tooNew = PlayElsewhere(7, 1), good = PlayElsewhere(7);
    struct Case
    {
        const char* What;
        const std::string& Bytes;
        std::function<void()> Meanwhile;
        bool IsTaken;
        const char* Words;
    };
    for (const Case& c :
         {
             Case{"it can't be installed", tooNew, [] {}, true,
                  "The island from the other device didn't want to move in. This one goes on."},
             Case{"it can't, and the program is killed over it", tooNew,
                  [this]
                  {
                      EXPECT_TRUE(stage.RunUntil([] { return !DataLoader::Failure().empty(); }, 3));
                      Kill();
                      Start();
                  },
                  true, ""},
             Case{"it is no game", "no game", [] {}, false, "The island can't be saved. Perhaps the disk is full."},
             Case{"the disk is full", good, [] {}, false, "The island can't be saved. Perhaps the disk is full."},
         })
    {
        Start();
        SetStock("resource_wood", 3);
        Game::ScheduleAutoSave();
        stage.Run(1);
        if (&c.Bytes == &good) stage.Disk().Room = 1;
        EXPECT_EQ(Game::ReloadWithGame(c.Bytes), c.IsTaken) << c.What;
        c.Meanwhile();
        EXPECT_TRUE(WaitForGame()) << c.What;
        EXPECT_TRUE(!*c.Words || stage.Sees(c.Words)) << c.What;
        EXPECT_EQ(Stock("resource_wood"), 3) << c.What;
        stage.Disk().Room = size_t(-1);
        SetStock("resource_wood", 4);
        Quit();
        Start();
        EXPECT_EQ(Stock("resource_wood"), 4) << "it is saved again, after: " << c.What;
        Quit();
    }
}
