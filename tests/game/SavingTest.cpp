#include "support/Playing.h"

#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "ui/game/Game.h"

using namespace ThornwakeIsland;
using namespace Engine;

using Saving = Playing;

TEST_F(Saving, HappensOnceHoweverOftenItIsAskedFor)
{
    Start();
    size_t before = Saves().size();
    for (int i = 0; i < 10; ++i) Game::ScheduleAutoSave();
    stage.Run(1);
    EXPECT_EQ(Saves().size(), before + 1);
}

TEST_F(Saving, IsMissedWhenTheGameCannotBeWritten)
{
    Start();
    Data::Collection::GetObject<Data::Person>("person_adam")->Skills.Add(nullptr);
    auto isTold = [this]
    {
        Game::ScheduleAutoSave();
        stage.Run(0.5);
        return stage.Sees("The island can't be saved. Perhaps the disk is full.");
    };
    EXPECT_TRUE(isTold());
    stage.Run(10);
    EXPECT_FALSE(isTold()) << "that was a moment ago";
    stage.Step(180);
    EXPECT_TRUE(isTold()) << "whoever looked away learns it, too";
}

// Wood is what the player has got last. Whatever ends the game then, the next start finds it.
TEST_F(Saving, LosesNothingHoweverTheGameEnds)
{
    auto save = [this]
    {
        Game::ScheduleAutoSave();
        stage.Step();
    };
    struct Case
    {
        const char* What;
        std::function<void()> Before, Afterwards;
    };
    const Case cases[] = {
        {"the window is closed", [] {}, [this] { Quit(); }},
        {"killed after an autosave", [] {},
         [&]
         {
             save();
             stage.Step(); // it reaches the disk
             Kill();
         }},
        {"a phone call during a save, and never back", save,
         [this]
         {
             stage.Pause(true);
             Kill();
         }},
        {"closed in the background", [] {},
         [this]
         {
             stage.Pause(true);
             Quit();
         }},
    };
    Start();
    for (float wood = 0; const Case& c : cases)
    {
        c.Before();
        SetStock("resource_wood", ++wood);
        c.Afterwards();
        EXPECT_EQ(Start(), "") << c.What;
        EXPECT_EQ(Stock("resource_wood"), int(wood)) << c.What;
    }
}
