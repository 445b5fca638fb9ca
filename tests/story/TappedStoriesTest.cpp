#include "content/language/Localization.h"
#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "story/StoryManager.h"
#include "story/StoryScreen.h"

#include <pugixml.hpp>

#include <set>

namespace ThornwakeIsland
{

using Data::Collection;

// All that a player can say in a story.
static std::set<std::string> AnswersOf(const std::string& story)
{
    std::set<std::string> answers;
    pugi::xml_document document = Data::Factory::CreateXmlDocument(Collection::CookBook()->GetRecipe(story)->Content.View());
    for (const pugi::xpath_node& title : document.select_nodes("//choice/title"))
        answers.insert(Localization::Get(title.node().attribute("i18n").as_int()));
    return answers;
}

class TappedStories : public StoryScreen
{
protected:
    // Gives an answer that nobody has given yet, if there is one on the screen.
    void GoOn(std::set<std::string>& left)
    {
        if (IsFighting()) return Fight(left);
        std::vector<std::string> answers = Answers();
        ASSERT_FALSE(answers.empty());
        auto fresh = std::ranges::find_if(answers, [&](const std::string& answer) { return left.contains(answer); });
        std::string answer = fresh == answers.end() ? answers[size_t(round) % answers.size()] : *fresh;
        left.erase(answer);
        Answer(answer);
        Wait();
    }

    // Every third one runs away, and every other one comes tired.
    void Fight(std::set<std::string>& left)
    {
        const char* button = round % 3 == 2 ? "keys/escape" : "keys/attack";
        left.erase(stage.TextOf(button));
        if (round % 2)
            for (const char* id : {"person_adam", "person_robert", "person_oliver"})
                Collection::GetObject<Data::Person>(id)->Energy->RawCurrent = 1;
        stage.Press(stage.Find(button)->WorldPosition());
        stage.RunUntil([this] { return !IsFighting(); }, 60);
        stage.Release();
        Wait();
    }

    int round = 0;
};

TEST_F(TappedStories, LetEverythingBeSaid)
{
    for (const char* id :
         {"story_first_morning", "story_man_in_the_barrel", "story_ridge_slip", "story_second_delivery", "story_larder_badger",
          "story_ambrose_is_fine", "story_pelmar_garden_unlock", "story_toll_crab", "story_better_accounts", "story_lamp_lit"})
    {
        std::set<std::string> left = AnswersOf(id);
        EXPECT_GE(left.size(), 2u) << id;
        for (round = 0; round < 60 && !left.empty(); ++round)
        {
            Tell(id);
            while (!IsOver() && !HasFailure()) GoOn(left);
            if (HasFailure()) return;
        }
        EXPECT_TRUE(left.empty()) << id << ": " << testing::PrintToString(left);
    }
}

// The closing line of one story, or the back key, while the next one comes.
TEST_F(StoryScreen, TheNextStoryCannotBeClosedWithTheLastOne)
{
    for (double pause : {0.1, 0.3, 0.5})
        for (bool isTapped : {true, false})
        {
            Tell("story_first_morning");
            StoryManager::CreateStory("story_lamp_lit", Collection::GetObject<Data::Location>("explore_ridge"));
            Answer("Count the biscuits.");
            Wait();
            Answer("Break it in two.");
            stage.Run(pause);
            if (Engine::Node* close = stage.Find("logbook/LogbookViewItemClose"); close && isTapped && stage.Sees("Close"))
                stage.Tap(*close);
            else
                stage.Key(Engine::Key::Back);
            Wait();
            EXPECT_FALSE(Answers().empty()) << pause;
            while (!IsOver() && !HasFailure())
            {
                Answer(Answers().front());
                Wait();
            }
        }
}

}
