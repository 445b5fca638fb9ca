#include "story/StoryScreen.h"

#include "content/store/Collection.h"
#include "engine/input/Onlooker.h"
#include "scenes/Register.h"
#include "story/StoryChoice.h"
#include "story/logbook/LogbookButton.h"

namespace ThornwakeIsland
{

using namespace Engine;

StoryScreen::StoryScreen()
{
    static bool once = (RegisterScenes(), true);
    EXPECT_TRUE(once);
    stage.Load("stories");
    Wait();
    Answer("Count the biscuits."); // a new game begins with a story
    Wait();
}

void StoryScreen::Tell(const std::string& id)
{
    stage.Tap(*stage.Find(id));
    Wait();
}

bool StoryScreen::IsOver() const
{
    return stage.Sees("story_lamp_lit") && !stage.Sees("logbook") && !stage.Sees("fight") && !Data::Collection::GetStoryCount();
}

bool StoryScreen::IsFighting() const
{
    return stage.Sees("fight/attack");
}

void StoryScreen::Wait()
{
    auto canGoOn = [this] { return IsOver() || IsFighting() || !Answers().empty(); };
    for (int quarters = 0; quarters < 40 && !canGoOn(); ++quarters) stage.Run(0.25);
    EXPECT_TRUE(canGoOn()) << Onlooker().Tree();
    stage.Run(1.5); // until everything has come
}

static std::vector<LogbookButton*> Buttons(const Stage& stage)
{
    std::vector<LogbookButton*> buttons;
    Onlooker eyes;
    if (Node* logbook = stage.Find("logbook"))
        for (LogbookButton* button : logbook->AllBelow<LogbookButton>())
            if (eyes.Sees(*button->Object)) buttons.push_back(button);
    return buttons;
}

std::vector<std::string> StoryScreen::Answers() const
{
    std::vector<std::string> answers;
    for (const LogbookButton* button : Buttons(stage)) answers.push_back(button->Data()->look.Text.Value());
    return answers;
}

void StoryScreen::Answer(const std::string& words)
{
    for (const LogbookButton* button : Buttons(stage))
        if (button->Data()->look.Text == words) return stage.Tap(*button->Object);
    FAIL() << "nobody offers \"" << words << "\"\n" << Onlooker().Tree();
}

}
