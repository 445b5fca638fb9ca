#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "garden/GameGarden.h"
#include "garden/board/GardenBoard.h"
#include "garden/host/DialogGardenWinter.h"
#include "garden/popups/GardenPopup.h"
#include "story/StoryScreen.h"

namespace ThornwakeIsland
{

// A garden of the Long Weald, and what follows it.
static std::string Telling(const std::string& group, const std::string& won, const std::string& left)
{
    return "<garden id='bed_" + group + "'><iconInfo><icon id='snowman_garden_icon'/></iconInfo><levels type='Winter' id='" + group +
           "'/><win>" + won + "</win><lose>" + left + "</lose></garden>";
}

static std::string Page(const std::string& text, const std::string& answer, const std::string& then = "")
{
    return "<story><description>" + text + "</description><choice><title>" + answer + "</title>" + then + "</choice></story>";
}

class GardensInStories : public StoryScreen
{
protected:
    Gardens::GameGarden* Garden() { return DialogGardenWinter::instance->Opened(); }

    // The first of all gardens begins with a note of its own.
    bool IsOpen()
    {
        stage.RunUntil([this] { return Garden() && Garden()->IsBusy(); }, 10);
        CloseNotes();
        return Garden() && Garden()->model->level;
    }

    void CloseNotes()
    {
        stage.Run(2);
        while (Garden() && Garden()->popup->HasContent())
        {
            Garden()->popup->Hide();
            stage.Run(2);
        }
    }

    void WinAll(int levels)
    {
        for (int i = 0; i < levels; ++i)
        {
            CloseNotes();
            for (Gardens::GardenLevelGoal& goal : Garden()->model->level->goals) goal.amount = goal.target;
            Garden()->board->CheckEndGame();
            stage.Run(4);
        }
        CloseNotes();
    }
};

TEST_F(GardensInStories, LeadBackIntoThemWonOrLeft)
{
    const std::string leftPage = Page("You went home.", "Warm your hands."), wonPage = Page("All is clear.", "Stamp your feet.");
    const std::string next = Telling("weald_lake", wonPage, leftPage);
    Write("<choice><title>Clear it.</title>" + Telling("weald_hedge", Page("One is clear.", "Go on.", next), leftPage) + "</choice>");

    Answer("Clear it.");
    ASSERT_TRUE(IsOpen());
    EXPECT_EQ(Garden()->model->level->groupId, "weald_hedge");
    WinAll(3);
    Wait();
    EXPECT_FALSE(DialogGardenWinter::instance->IsVisible());

    Answer("Go on.");
    ASSERT_TRUE(IsOpen());
    EXPECT_EQ(Garden()->model->level->groupId, "weald_lake") << "nothing of the garden before it is left";
    CloseNotes();
    Garden()->OnCloseClick();
    Wait();
    Answer("Warm your hands.");
    Wait();
    EXPECT_TRUE(IsOver());
}

// Nobody is told of what was won there, so the game itself keeps it.
TEST_F(GardensInStories, CanBelongToNone)
{
    DialogGardenWinter::instance->Show();
    ASSERT_TRUE(IsOpen());
    EXPECT_TRUE(Data::Collection::LoadGardenData("winter").Or("").empty());
    WinAll(1);
    EXPECT_FALSE(Data::Collection::LoadGardenData("winter").Or("").empty());
}

}
