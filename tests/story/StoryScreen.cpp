#include "story/StoryScreen.h"

#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/input/Onlooker.h"
#include "scenes/Register.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/logbook/LogbookButton.h"

#include <stdexcept>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

StoryScreen::StoryScreen()
{
    RegisterScenes();
    stage.Load("stories");
    Wait();
    for (const char* words : {"Count the biscuits.", "Break it in two."}) // a new game begins with a story
    {
        Answer(words);
        Wait();
    }
}

void StoryScreen::Tell(const std::string& id)
{
    stage.Tap(*stage.Find(id));
    Wait();
}

void StoryScreen::Write(const std::string& pages)
{
    auto* story = New<Data::Story>();
    story->Id = "story_of_the_test";
    story->Content = story->Telling = "<story>" + pages + "</story>";
    StoryManager::People party{Collection::GetObject<Data::Person>("person_adam"), Collection::GetObject<Data::Person>("person_robert")};
    StoryManager::CreateStory(story, Collection::GetObject<Data::Location>("explore_reef"), party, 1, false, {});
    Wait();
}

bool StoryScreen::IsOver() const
{
    return stage.Sees("story_lamp_lit") && !stage.Sees("logbook") && !stage.Sees("fight") && !Collection::GetStoryCount();
}

bool StoryScreen::IsFighting() const
{
    return stage.Sees("keys/attack");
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

Node& StoryScreen::Find(const std::string& answer) const
{
    for (const LogbookButton* button : Buttons(stage))
        if (button->Data()->look.Text == answer) return *button->Object;
    throw std::runtime_error("nobody offers \"" + answer + "\"\n" + Onlooker().Tree());
}

}
