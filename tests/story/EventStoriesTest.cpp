#include "content/language/Localization.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/fight/EnemySettings.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/managers/ExploreManager.h"
#include "rules/stories/StoryTemplate.h"
#include "story/ChoiceHandler.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "story/StoryReader.h"
#include "story/StoryWriter.h"
#include "story/fight/Fight.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Logic::LocationExtension::HasStories;

static constexpr const char* EventContent = R"(
    <person id="ann"><energy current="10" max="10"/><skills><skill type="fight" current="2" max="2"/></skills></person>
    <person id="bob"><energy current="10" max="10"/><skills><skill type="fight" current="3" max="3"/></skills></person>
    <person id="parrot"/>
    <explore id="ship"/>
    <template id="brawl"><round><story>
      <description>{name} is {mood}. {name}!</description>
      <description i18n="644"/>
      <choice><title>Fight {name}</title><fight>
        <enemy id="nobody"><power value="1" hits="1"/></enemy>
        <choice><continue/></choice>
        <win><story><description>Well fought</description><choice><meta key="won" prize="flag"/></choice></story></win>
        <lose><story><choice/></story></lose>
      </fight></choice>
    </story></round></template>
)";

// An event that makes its people fight on a ship, round after round.
class EventStories : public Island
{
protected:
    EventStories()
    {
        StoryManager::onChoice.Add(&manager,
                                   [this](StoryChoice& choice)
                                   {
                                       auto* meta = choice.FindMeta("won");
                                       if (!meta) return;
                                       prizes += meta->at("prize") + " ";
                                       TellRound("parrot", choice.Story()->People.Items());
                                   });
        Fight::onFightStart.Add(&manager, [this](const std::shared_ptr<Fight>& begun) { fight = begun; });
        Start(content);
    }

    static Data::Explore* Ship() { return Collection::GetObject<Data::Explore>("ship"); }

    void TellRound(const std::string& enemy, const StoryManager::People& people)
    {
        pugi::xml_document document = StoryTemplate::Read("brawl");
        pugi::xml_node story = document.child("template").child("round").child("story");
        StoryTemplate::Fill(story, "name", "The " + enemy);
        StoryTemplate::Fill(story, "mood", "cross");
        StoryTemplate::Fill(story, "0", "the mast");
        Enemy::Write(story.select_node(".//enemy").node(), enemy, {.EnergyCurrent = 12, .EnergyMax = 12, .FightSkillMax = 1, .Chance = 25});
        StoryManager::CreateStory(StoryTemplate::Make(story, "round_" + std::to_string(++rounds)), Ship(), people, 0.5f, false, "Brawl");
    }

    std::string Page()
    {
        manager.Serve();
        const StoryBook* book = manager.Current();
        return book && book->Page() ? book->Page()->Blocks.at(0).text : "";
    }

    void Answer() { manager.Current()->Page()->Choices.at(0)->Select(); }

    std::string content = Compile(EventContent);
    StoryManager manager;
    Logic::ExploreManager explorers;
    std::shared_ptr<Fight> fight;
    std::string prizes;
    int rounds = 0;
};

TEST_F(EventStories, GoOnWithWhoeverComesBack)
{
    auto find = [](const char* id) { return Collection::GetObject<Data::Person>(id); };
    TellRound("parrot", {find("ann")});
    EXPECT_EQ(Page(), "The parrot is cross. The parrot!");
    EXPECT_EQ(manager.Current()->Page()->Blocks.at(1).text, Localization::Format(644, {"the mast"}));
    EXPECT_EQ(manager.Current()->Page()->Choices[0]->look.Text, "Fight The parrot");
    Answer();
    ASSERT_TRUE(fight);
    EXPECT_EQ(fight->enemy->Roll(), 0.25f);
    Engine::Random::Shared().Feed({1});
    fight->Attack();
    EXPECT_EQ(fight->enemy->Toughness(), 10);

    Logic::LockExtension::Blacklist(Ship(), true); // the network is lost
    manager.Serve();
    EXPECT_EQ(Collection::GetStoryCount(), 0);
    std::string save = Save();
    manager.Unload();
    Start(content, save, true); // newer content has come meanwhile
    Logic::LockExtension::Blacklist(Ship(), false);
    EXPECT_EQ(Page(), "") << "it waits on the ship";

    Logic::ExploreManager::OnBeforeWork.Raise(Ship(), {find("bob")});
    fight = nullptr;
    manager.Serve();
    ASSERT_TRUE(fight);
    EXPECT_EQ(fight->people, std::vector{find("bob")});
    EXPECT_EQ(fight->enemy->person, find("parrot"));
    EXPECT_EQ(fight->enemy->Toughness(), 10) << "as it was left";

    fight->storyReader->Read(fight->win);
    EXPECT_EQ(Page(), "Well fought");
    Answer();
    EXPECT_EQ(prizes, "flag ");
    EXPECT_EQ(Page(), "");
    EXPECT_EQ(Page(), "The parrot is cross. The parrot!") << "the next round";
    EXPECT_EQ(manager.Current()->People(), std::vector{find("bob")});
}

// One that writes its pages itself, and begins anew whenever it is asked for the present one.
TEST_F(EventStories, MayBeToldAnewFromWithin)
{
    auto writer = std::make_shared<StoryWriter>();
    ChoiceHandler handler;
    int dips = 0;
    auto write = [&]
    {
        writer->StartPage(Ship());
        writer->AddDescription(std::to_string(dips) + " dips");
        writer->AddChoice(handler.Create({}, pugi::xml_node(), Ship()));
        writer->EndPage();
    };
    auto tell = [&]
    {
        StoryManager::DestroyStory("dip");
        ASSERT_TRUE(StoryManager::CreateStory("dip", writer, Ship(), {}, 0.5f, false));
        write();
    };
    writer->onRequestContent.Add(&manager, tell);
    handler.onChoice.Add(&manager,
                         [&](StoryChoice&)
                         {
                             ++dips;
                             dips < 3 ? write() : writer->EndStory();
                         });
    tell();
    EXPECT_EQ(Page(), "0 dips");
    Answer();
    EXPECT_EQ(Page(), "1 dips");
    for (bool isLost : {true, false})
    {
        Logic::LockExtension::Blacklist(Ship(), isLost);
        EXPECT_EQ(Page(), "");
    }
    EXPECT_EQ(Page(), "1 dips");

    std::shared_ptr<StoryPage> old = manager.Current()->Page();
    tell();
    old->Choices[0]->Select();
    EXPECT_EQ(Page(), "1 dips") << "that page has gone";
    Answer();
    EXPECT_EQ(Page(), "2 dips");
    Answer();
    EXPECT_EQ(Page(), "");
    EXPECT_FALSE(StoryManager::HasStoryies());
}

TEST_F(EventStories, LeaveNothingBehind)
{
    TellRound("parrot", {});
    TellRound("parrot", {}); // waits
    EXPECT_EQ(Page(), "The parrot is cross. The parrot!");
    for (const char* id : {"round_1", "round_2"}) StoryManager::RemoveStory(id, Ship());
    EXPECT_FALSE(HasStories(Ship()));
    EXPECT_EQ(Collection::GetStoryCount(), 0);
    EXPECT_EQ(Page(), "");

    rounds = 0;
    TellRound("parrot", {});
    EXPECT_EQ(Page(), "The parrot is cross. The parrot!") << "the same again, next year";
}

TEST_F(EventStories, AreNotMadeOfNothing)
{
    EXPECT_FALSE(StoryTemplate::Make(StoryTemplate::Read("nowhere").document_element(), "story"));
    EXPECT_FALSE(StoryTemplate::Make(StoryTemplate::Read("brawl").document_element(), "story")) << "only a part of it is one";
}

}
