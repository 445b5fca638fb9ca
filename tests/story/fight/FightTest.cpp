#include "story/fight/Fight.h"

#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/helpers/LocationExtension.h"
#include "story/ChoiceHandler.h"
#include "story/StoryBook.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "story/StoryReader.h"
#include "support/Island.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using Data::Collection;

// Two castaways, with 20 and 11 energy and fighting at 3 and 2 of 10 and 5, against a bear that is made to their measure: it hits
// for a third of their energy, and falls after two and a half blows.
static constexpr const char* Content = R"(
    <person id="al"><energy current="20" max="20"/><skills><skill type="fight" current="3" max="10"/></skills><vanilla/></person>
    <person id="bea"><energy current="11" max="11"/><skills><skill type="fight" current="2" max="5"/></skills><vanilla/></person>
    <person id="bear"><energy current="99" max="99"/></person>
    <explore id="cave"/>
    <init><gain><unlock><one id="al"/><one id="bea"/></unlock></gain></init>
    <story id="bout">
      <fight id="bear_fight">
        <enemy id="bear" level="2" tier="1"><power value="1" hits="3"/><toughness value="0.4" hits="2"/><settings roll="0.6"/></enemy>
        <choice><title>Hit</title><continue/></choice><choice><title>Run</title><escape/></choice>
        <win><story id="won"><choice/></story></win><lose><story id="lost"><choice><escape/></choice></story></lose>
      </fight>
    </story>)";

class Fights : public Island
{
protected:
    Fights() : content(Compile(Content))
    {
        Fight::onFightStart.Add(&manager, [this](const std::shared_ptr<Fight>& begun) { fight = begun; });
        Begin("");
    }

    void Begin(const std::string& save)
    {
        fight = nullptr;
        manager.Unload();
        Start(content, save);
        if (save.empty())
        {
            StoryManager::CreateStory("bout", Collection::GetObject<Data::Location>("cave"), {Who("al"), Who("bea"), Who("al")});
            Data::Story* story = Collection::GetStories()[0]; // it begins with the fight
            size_t begin = story->Content.Value().find("<fight"), end = story->Content.Value().rfind("</story>");
            story->Telling = story->Content.Value().substr(begin, end - begin);
        }
        manager.Serve();
    }

    static Data::Person* Who(const char* id) { return Collection::GetObject<Data::Person>(id); }

    // Energy of the bear and of both people after an exchange with that roll, and who has won by then.
    std::string Exchange(float roll)
    {
        Engine::Random::Shared().Feed({roll});
        FightState state = fight->Attack();
        return fmt::format("{} {} {}{}{}", fight->enemy->Toughness(), Who("al")->Energy->Current(), Who("bea")->Energy->Current(),
                           state.fightPeopleWin ? " won" : "", state.fightEnemyWin ? " lost" : "");
    }

    std::string content;
    StoryManager manager;
    std::shared_ptr<Fight> fight;
};

TEST_F(Fights, AreFoughtBlowByBlow)
{
    ASSERT_TRUE(fight);
    EXPECT_EQ(fight->attack->look.Text, "Hit");
    EXPECT_EQ(fight->escape->look.Text, "Run");
    EXPECT_EQ(fight->people, (std::vector{Who("al"), Who("bea")})) << "each once";
    EXPECT_EQ(fight->Start().peopleSkill, 5);
    EXPECT_EQ(fight->enemy->Toughness(), 12);
    EXPECT_EQ(fight->enemy->Power(), 5);

    EXPECT_EQ(Exchange(0.61f), "7 20 11") << "the party hits above the bear's chance";
    EXPECT_EQ(Exchange(0.6f), "7 15 6");
    EXPECT_EQ(Exchange(0), "7 10 1");
    EXPECT_EQ(Exchange(0), "7 5 0");
    EXPECT_EQ(Exchange(1), "4 5 0") << "who is down hits nobody";
    EXPECT_EQ(Exchange(0), "4 0 0 lost");
}

TEST_F(Fights, GoOnWithTheEnemyAsHurtAsItWas)
{
    Exchange(1);
    Begin(Save());
    ASSERT_TRUE(fight);
    EXPECT_EQ(fight->enemy->Toughness(), 7);
    EXPECT_EQ(Logic::LocationExtension::GetEnemy(Collection::GetObject<Data::Explore>("cave"))->Toughness(), 7) << "also as it is shown";

    // Everybody runs. The story waits at its place for the next who come.
    fight->escape->Select();
    manager.Serve();
    EXPECT_EQ(Collection::GetStoryCount(), 0);
    EXPECT_EQ(Logic::LocationExtension::GetEnemy(Collection::GetObject<Data::Explore>("cave"))->Toughness(), 7);
    Data::Story* story = Collection::GetObject<Data::Location>("cave")->Stories[0];
    Collection::AddStory(story->Id, story);
    Begin(Save());
    EXPECT_EQ(Exchange(1), "2 20 11");

    // The program ends on the page about the victory: it is read again, and nobody has to fight the dead.
    EXPECT_EQ(Exchange(1), "0 20 11 won");
    fight->storyReader->Read(fight->win);
    Begin(Save());
    EXPECT_FALSE(fight);
    ASSERT_TRUE(manager.Current()->Page());
    EXPECT_EQ(manager.Current()->Reader()->telling.Node.attribute("id").value(), std::string("won"));
}

TEST_F(Fights, AreSeenFromOutside)
{
    struct Row
    {
        const char* Enemy;
        float Power, Toughness;
    };
    for (const Row& row : {
             Row{"<power/><toughness/>", 15, 15},
             Row{"<power value='0.01'/><toughness value='0.01'/>", 1, 0},
             Row{"<power current='3' max='9' value='7'/><toughness current='4' max='9'/>", 3, 4},
             Row{"<power current='3'/><toughness max='9'/>", 15, 15},
             Row{"<power hits='0'/>", 15, 0},
         })
    {
        Data::Story story;
        story.Content =
            fmt::format("<story><choice><fight><enemy id='bear'>{}<settings roll='0.9'/></enemy></fight></choice></story>", row.Enemy);
        std::optional<Enemy> enemy = StoryManager::GetEnemy(&story);
        ASSERT_TRUE(enemy);
        EXPECT_EQ(enemy->person, Who("bear"));
        EXPECT_EQ(enemy->Power(), row.Power) << row.Enemy;
        EXPECT_EQ(enemy->Toughness(), row.Toughness) << row.Enemy;
        EXPECT_EQ(enemy->Roll(), 0);
        story.Telling = "<story/>";
        EXPECT_FALSE(StoryManager::GetEnemy(&story)) << "the fight is over";
        story.Telling = "<story";
        EXPECT_FALSE(StoryManager::GetEnemy(&story));
    }
}

}
