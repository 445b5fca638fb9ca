#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "story/ChoiceHandler.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "story/StoryReader.h"
#include "story/StoryWriter.h"
#include "story/fight/Fight.h"
#include "support/Island.h"

#include <sstream>

namespace ThornwakeIsland
{

using Data::Collection;

static constexpr const char* Content = R"(
    <person id="bear"/>
    <explore id="hut"/><explore id="cave"/><explore id="bay"/>
    <story id="tale">
      <description>Once</description>
      <choice><title>more</title><gain><itemModifier id="wood" current="1"/></gain>
        <story><description>Then</description><choice><title>again</title><shortcut id="tale"/></choice><choice/></story></choice>
      <choice><title>enough</title></choice>
    </story>
    <story id="riddle"><description>What</description><choice><title>hm</title><continue/></choice><choice><escape/></choice></story>
    <story id="torn"><description>Bad</description><addon type="Bad"/><choice/></story>
    <story id="pitfall"><description>Careful</description><choice><story><addon type="Bad"/><choice/></story></choice></story>
    <story id="empty"/>
    <story id="lost"><choice><title>dead end</title><shortcut id="nowhere"/></choice></story>
    <story id="brawl"><choice><fight id="bout"><enemy id="bear"><power/><toughness current="5" max="5"/></enemy>
      <win><story><description>Won</description><choice/></story></win><lose><story/></lose></fight></choice></story>
    <story id="rematch"><choice><fight id="ring"><enemy id="bear"><power current="1" max="1"/><toughness current="5" max="5"/></enemy>
      <choice><continue/></choice><choice><escape/></choice>
      <win><story><description>Won</description><choice><shortcut id="ring"/></choice></story></win><lose><story/></lose></fight></choice></story>
    <story id="glasshouse"><choice><garden><iconInfo><icon id="snow"/></iconInfo><levels type="Winter" id="one"/><win/><lose/></garden></choice></story>
    <story id="boast"><choice><fight><win><story/></win></fight></choice></story>
)";

// Stories are told at the place of that name, or else nowhere.
class Serving : public Island
{
protected:
    Serving()
    {
        Start(Compile(Content));
        Engine::Log::Line.Add(&manager,
                              [this](Engine::Log::Level level, const std::string& line)
                              {
                                  if (level == Engine::Log::Level::Error) said += line.substr(0, line.find(':')) + "; ";
                              });
    }

    // "tell tale hut", "answer 1", "close hut", "open hut", "end tale", "turn".
    void Do(const std::string& what)
    {
        std::istringstream words(what);
        std::string verb, object, place;
        words >> verb >> object >> place;
        auto* location = Collection::GetObject<Data::Location>(place.empty() ? object : place);
        if (verb == "tell") StoryManager::CreateStory(object, location);
        if (verb == "end") StoryManager::DestroyStory(object);
        if (verb == "close" || verb == "open") Logic::LockExtension::Blacklist(location, verb == "close");
        if (verb == "answer" && shown) shown->Choices.at(std::stoul(object) - 1)->Select();
        if (verb == "answer") return; // the next turn shows what comes of it
        Engine::Time::clock.Advance(1);
        manager.Serve();
        shown = manager.Current() ? manager.Current()->Page() : nullptr;
    }

    // The story on the screen and the text that waits for an answer.
    std::string Screen() const
    {
        if (!manager.Current()) return "";
        return manager.Current()->Id() + (shown && !shown->Blocks.empty() ? ": " + shown->Blocks[0].text : "");
    }

    StoryManager manager;
    std::shared_ptr<StoryPage> shown;
    std::string said;
};

TEST_F(Serving, TellsOneStoryAfterTheOther)
{
    struct Row
    {
        const char* Do;
        const char* Screen;
    };
    for (const std::vector<Row>& rows : std::vector<std::vector<Row>>{
             // in turn, and back by a shortcut
             {{"tell tale", "tale: Once"},
              {"tell riddle", "tale: Once"},
              {"answer 1", "tale: Once"},
              {"turn", "tale: Then"},
              {"answer 1", "tale: Then"},
              {"turn", "tale: Once"},
              {"answer 2", "tale: Once"},
              {"turn", ""},
              {"turn", "riddle: What"},
              {"answer 1", "riddle: What"},
              {"turn", "riddle: What"}},
             // whose place is closed makes room, and comes back before the others; they are shown again afterwards
             {{"tell tale hut", "tale: Once"},
              {"tell riddle cave", "tale: Once"},
              {"close hut", "riddle: What"},
              {"turn", "riddle: What"},
              {"open hut", "tale"},
              {"turn", "tale: Once"},
              {"answer 2", "tale: Once"},
              {"turn", ""},
              {"turn", "riddle"},
              {"turn", "riddle: What"},
              {"answer 2", "riddle: What"},
              {"turn", ""}},
             // one that waits can be called off, and doesn't touch the one that is told
             {{"tell tale", "tale: Once"}, {"tell riddle", "tale: Once"}, {"end riddle", "tale: Once"}, {"end tale", ""}},
             // what makes no sense holds nobody up
             {{"tell torn", ""}, {"tell empty hut", ""}, {"turn", ""}, {"tell tale", "tale: Once"}},
             {{"tell pitfall", "pitfall: Careful"},
              {"tell tale", "pitfall: Careful"},
              {"answer 1", "pitfall: Careful"},
              {"turn", "tale: Once"}},
             {{"tell glasshouse", "glasshouse"}, {"tell tale", "glasshouse"}, {"answer 1", "glasshouse"}, {"turn", "tale: Once"}},
             {{"tell lost", "lost"}, {"answer 1", "lost"}, {"turn", ""}, {"tell boast hut", "boast"}, {"answer 1", "boast"}, {"turn", ""}},
         })
    {
        manager.Unload();
        for (Data::Story* story : Collection::GetStories()) Collection::RemoveStory(story->Id);
        for (const Row& row : rows)
        {
            Do(row.Do);
            EXPECT_EQ(Screen(), row.Screen) << rows[0].Do << " … " << row.Do;
        }
    }
    EXPECT_EQ(said, "the story torn can't be told; the story pitfall can't be told; the story glasshouse can't be told; "
                    "the fight of boast lacks its enemy, an outcome or a place; ");
    EXPECT_FALSE(Logic::LocationExtension::HasStories(Collection::GetObject<Data::Location>("hut")));
}

TEST_F(Serving, AStoryThatWasClosedCanBeOpenedAgain)
{
    StoryManager::CreateStory("tale", nullptr);
    StoryReader reader;
    int closed = 0;
    reader.onClose.Add(&reader, [&](StoryReader&) { ++closed; });
    reader.Close();
    EXPECT_EQ(closed, 0) << "there is none";
    for (int times : {1, 2})
    {
        reader.Open(Collection::GetStories().front());
        EXPECT_TRUE(reader.IsReading());
        reader.Close();
        EXPECT_FALSE(reader.IsReading());
        EXPECT_EQ(closed, times);
    }
}

TEST_F(Serving, TakesOneAnswerForEachPage)
{
    Do("tell tale");
    StoryChoice &more = *shown->Choices[0], &enough = *shown->Choices[1];
    more.Select();
    more.Select();
    enough.Select();
    Do("turn");
    EXPECT_EQ(Screen(), "tale: Then");
    EXPECT_EQ(Describe("wood"), "wood open 1/100") << "given once";
}

TEST_F(Serving, TakesNoAnswerFromAPageThatHasGone)
{
    Do("tell tale hut");
    std::shared_ptr<StoryChoice> more = shown->Choices[0];
    Do("close hut");
    more->Select();
    EXPECT_EQ(Describe("wood"), "wood sealed 0/100") << "nothing is given";
    Do("open hut");
    Do("turn");
    Do("answer 1");
    Do("turn");
    EXPECT_EQ(Screen(), "tale: Then");
}

// People may come back to a place before its story has left the screen.
TEST_F(Serving, TellsAStoryThatBeginsAgainAtOnce)
{
    Do("tell riddle hut");
    Do("answer 2");
    Data::Story* story = Collection::GetObject<Data::Location>("hut")->Stories[0];
    EXPECT_TRUE(Collection::AddStory(story->Id, story));
    Do("turn");
    EXPECT_EQ(Screen(), "");
    Do("turn");
    EXPECT_EQ(Screen(), "riddle: What");
}

TEST_F(Serving, GoesOnWithStoriesThatTheContentDoesNotHave)
{
    auto* story = New<Data::Story>();
    story->Id = "made_up";
    story->Content = story->Telling = "<story>\\n<description>Found</description><choice/></story>";
    StoryManager::CreateStory(story, nullptr, {}, 1, false, "Part Search");
    std::string save = Save();
    manager.Unload();
    Start(Compile(Content), save);
    Do("turn");
    EXPECT_EQ(Screen(), "made_up: Found");
}

// The same opponent, as whole as the first time, as often as the story leads back to it.
TEST_F(Serving, ComesBackToAFightThatStandsAsItBegan)
{
    std::shared_ptr<Fight> fight;
    Fight::onFightStart.Add(&manager, [&](const std::shared_ptr<Fight>& begun) { fight = begun; });
    Do("tell rematch cave");
    for (int round = 0; round < 4; ++round)
    {
        fight = nullptr;
        Do("answer 1");
        Do("turn");
        ASSERT_TRUE(fight) << round;
        EXPECT_EQ(fight->enemy->Toughness(), 5) << round;
        Data::EnergyModifier blow;
        blow.Current = -5;
        fight->enemy->TakeDamage(blow);
        fight->storyReader->Read(fight->win);
        Do("turn");
        EXPECT_EQ(Screen(), "rematch: Won");
    }
}

// Timed events write their pages themselves, also when a story from elsewhere was on the screen.
TEST_F(Serving, LetsOthersWrite)
{
    auto writer = std::make_shared<StoryWriter>();
    ChoiceHandler handler;
    auto write = [&]
    {
        writer->StartPage(nullptr);
        writer->AddDescription("Dig");
        writer->AddChoice(handler.Create("here", ChoiceType::Default));
        writer->EndPage();
    };
    writer->onRequestContent.Add(&manager, write);
    auto* hut = Collection::GetObject<Data::Location>("hut");
    ASSERT_TRUE(StoryManager::CreateStory("grind", writer, hut, {}, 0.5f, false));
    EXPECT_FALSE(StoryManager::CreateStory("grind", writer, hut, {}, 0.5f, false)) << "it is running";
    write();
    Do("tell tale");
    EXPECT_EQ(Screen(), "grind: Dig");
    Do("close hut");
    EXPECT_EQ(Screen(), "tale: Once");
    Do("open hut");
    Do("turn");
    EXPECT_EQ(Screen(), "grind: Dig");
    writer->EndStory();
    Do("turn");
    Do("turn");
    Do("turn");
    EXPECT_EQ(Screen(), "tale: Once");
}

// A visit is announced before its first game begins.
TEST_F(Serving, TellsFirstWhatWasStartedBeforeAWritersStory)
{
    auto writer = std::make_shared<StoryWriter>();
    StoryManager::CreateStory("tale", nullptr);
    ASSERT_TRUE(StoryManager::CreateStory("grind", writer, nullptr, {}, 0.5f, false));
    writer->StartPage(nullptr);
    writer->AddDescription("Dig");
    writer->EndPage();
    Do("turn");
    EXPECT_EQ(Screen(), "tale: Once");
}

TEST_F(Serving, WaitsForAsLongAsSomebodyWantsItTo)
{
    Engine::Trackable feast;
    StoryManager::AddInteruptable(&feast, [](const StoryBook& book) { return book.Id() == "tale"; });
    Do("tell tale");
    Do("tell riddle");
    EXPECT_EQ(Screen(), "riddle: What");
    Do("answer 2");
    Do("turn");
    EXPECT_EQ(Screen(), "");
    StoryManager::RemoveInteruptable(&feast);
    Do("turn");
    Do("turn");
    EXPECT_EQ(Screen(), "tale: Once");
}

TEST_F(Serving, LetsOthersWriteWithPicturesAndOnSeveralPages)
{
    StoryWriter writer;
    writer.StartPage(nullptr);
    std::shared_ptr<StoryPage> first = writer.page;
    writer.AddImage("explore_cave", "icon");
    writer.StartPage(nullptr);
    writer.AddImage("bear", "person");
    writer.UsePage(first);
    writer.AddAnimation("anim");

    ASSERT_EQ(first->Blocks.size(), 2u);
    EXPECT_TRUE(first->Blocks[0].hasImage && !first->Blocks[0].hasPerson);
    EXPECT_TRUE(first->Blocks[1].hasAnimation);
    EXPECT_EQ(first->Blocks[0].id + " " + first->Blocks[1].id, "explore_cave anim");
}

}
