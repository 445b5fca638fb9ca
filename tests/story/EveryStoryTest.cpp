#include "content/reading/Xml.h"
#include "content/records/game/CookBook.h"
#include "content/records/items/Item.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "story/Garden.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "story/StoryReader.h"
#include "story/fight/Fight.h"
#include "support/Castaways.h"

#include <algorithm>
#include <functional>
#include <utility>

namespace ThornwakeIsland
{

using Data::Collection;

// Goes through a story by the engine that tells it, until each of its answers was given once. A saved game goes on anywhere in a
// story, so each answer gets a game of its own.
class EveryStory : public Castaways
{
protected:
    EveryStory()
    {
        Fight::onFightStart.Add(&manager, [this](const std::shared_ptr<Fight>& begun) { fight = begun; });
        Garden::onGardenStart.Add(&manager, [this](const std::shared_ptr<Garden>& begun) { garden = begun; });
        Engine::Log::Line.Add(&manager,
                              [this](Engine::Log::Level level, const std::string& line)
                              {
                                  if (level != Engine::Log::Level::Info) faults += line + "\n";
                              });
    }

    // What is wrong with it, in lines.
    std::string Tell(const std::string& story)
    {
        faults.clear();
        std::vector<Step> steps;
        std::vector<std::string> stands{story}; // all pages, fights and gardens that it comes to
        for (size_t i = 0; i < stands.size(); ++i)
            for (size_t next = 0, count = 1; next < count; ++next)
            {
                Begin(story, stands[i]);
                std::vector<Answer> answers = Answers();
                count = answers.size();
                if (answers.empty()) return faults + "nobody can answer to " + stands[i];

                const Answer& answer = answers[next];
                answer.Give();
                if (manager.Current()->Page()) faults += "nobody can say \"" + answer.Words + "\"\n";
                std::string to = Stand();
                if (to.empty() && !answer.IsLast) faults += "nothing comes after \"" + answer.Words + "\"\n";
                if (!to.empty() && !std::ranges::count(stands, to)) stands.push_back(to);
                steps.push_back({stands[i], answer.Words, to});
            }
        return faults + DescribeCircles(steps);
    }

private:
    struct Answer
    {
        std::string Words;
        std::function<void()> Give;
        bool IsLast = false; // the story is meant to end with it
    };

    struct Step
    {
        std::string From, Words, To;
    };

    // To three people at the beach, who lack nothing.
    void Begin(const std::string& story, const std::string& stand)
    {
        manager.Unload();
        Reopen({});
        for (Data::Story* other : Collection::GetStories()) Collection::RemoveStory(other->Id);
        for (const auto& [id, object] : Collection::GameData()->Objects)
            if (auto* item = As<Data::Item>(object); item && item->Amount) item->Amount->RawCurrent = item->Amount->Max = 1e6f;

        auto* told = New<Data::Story>();
        told->Id = "told";
        told->Content = story;
        told->Telling = stand;
        StoryManager::People party{Who("adam"), Who("robert"), Who("oliver")};
        StoryManager::CreateStory(told, Collection::GetObject<Data::Location>("explore_beach"), party, 1, false, {});
        manager.Serve();
    }

    // Where the story is now, as a saved game keeps it. Empty when it is over.
    std::string Stand()
    {
        manager.Serve();
        return Answers().empty() ? "" : Data::Factory::CreateXmlString(manager.Current()->Reader()->telling.Node);
    }

    std::vector<Answer> Answers()
    {
        std::vector<Answer> answers;
        auto add = [&](const std::shared_ptr<StoryChoice>& choice)
        {
            choice->RemoveFlag(ChoiceType::Ad); // they have watched it
            bool isLast = choice->HasFlag(ChoiceType::End | ChoiceType::Escape);
            answers.push_back({choice->look.Text.Value(), [choice] { choice->Select(); }, isLast});
        };
        if (std::shared_ptr<Fight> begun = std::exchange(fight, nullptr))
        {
            answers = {{"winning", [begun] { FightOn(*begun, 1); }}, {"losing", [begun] { FightOn(*begun, 0); }}};
            if (begun->escape->HasFlag(ChoiceType::Escape)) add(begun->escape);
        }
        else if (std::shared_ptr<Garden> begun = std::exchange(garden, nullptr))
            answers = {{"finishing", [begun] { begun->LevelComplete("", true); }}, {"leaving", [begun] { begun->End("", false); }}};
        else if (const StoryBook* book = manager.Current(); book && book->Page())
            std::ranges::for_each(book->Page()->Choices, add);
        return answers;
    }

    static void FightOn(Fight& fight, float luck)
    {
        for (int blows = 0; blows < 1000; ++blows)
        {
            Engine::Random::Shared().Feed({luck});
            FightState state = fight.Attack();
            if (state.fightEnemyWin || state.fightPeopleWin) return fight.storyReader->Read(state.fightEnemyWin ? fight.lose : fight.win);
        }
    }

    // What leads to where a story never ends, whatever is answered.
    static std::string DescribeCircles(const std::vector<Step>& steps)
    {
        std::vector<std::string> ending{""};
        for (size_t i = 0; i < ending.size(); ++i)
            for (const Step& step : steps)
                if (step.To == ending[i] && !std::ranges::count(ending, step.From)) ending.push_back(step.From);
        std::string circles;
        for (const Step& step : steps)
            if (!std::ranges::count(ending, step.To)) circles += "nobody gets out after \"" + step.Words + "\"\n";
        return circles;
    }

    StoryManager manager;
    std::shared_ptr<Fight> fight;
    std::shared_ptr<Garden> garden;
    std::string faults;
};

TEST_F(EveryStory, LeadsSomewhereWithEachAnswer)
{
    std::map<std::string, std::string> stories; // with their names. A template holds several
    for (const auto& [id, recipe] : Collection::CookBook()->Recipes)
    {
        pugi::xml_document document = Data::Factory::CreateXmlDocument(recipe->Content.View());
        for (const pugi::xpath_node& story : document.select_nodes("//story[choice and not(ancestor::story)]"))
            stories[Data::Factory::CreateXmlString(story.node())] = id.Value();
    }
    for (const auto& [story, id] : stories) EXPECT_EQ(Tell(story), "") << id;
}

TEST_F(EveryStory, IsNamedWhenItEndsInNothing)
{
    for (auto [choice, fault] : {
             std::pair{"<story><description>Hush</description></story>", "nothing comes after \"go\"\n"},
             std::pair{"<shortcut id='nowhere'/>", "nothing comes after \"go\"\n"},
             std::pair{"<story><choice><title>on</title><continue/></choice></story>",
                       "nobody gets out after \"go\"\nnobody gets out after \"on\"\n"},
             std::pair{"<end/>", ""},
         })
        EXPECT_EQ(Tell(std::string("<story><choice><title>go</title>") + choice + "</choice><choice/></story>"), fault) << choice;
}

}
