#include "content/reading/Factory.h"
#include "content/records/people/Person.h"
#include "events/YearOnTheIsland.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/people/PersonHelper.h"
#include "rules/work/Work.h"

namespace ThornwakeIsland
{

using Data::Collection;

// What a search brings beside its finds.
class LaterSearches : public YearOnTheIsland
{
protected:
    void Search(const char* place, Data::Person* person)
    {
        auto* site = Collection::GetObject<Data::Explore>(place);
        Logic::Work::Add(site, person);
        Logic::Work::Send(site);
        Logic::Work::Rush(site);
        stage.Run(3);
    }

    static bool HasSigned() { return Collection::GetObject("explore_jungle")->Memory.Contains("tiger_signed"); }
};

TEST_F(LaterSearches, CostARobotOnePieceOfWork)
{
    Begin(2026, 6, 10);
    Know({"explore_beach"});
    Data::Person* robot = Logic::PersonHelper::GenerateConsumablePerson();
    const std::string name = robot->Id.Value();
    ASSERT_EQ(robot->Charge->Current(), 3);
    Search("explore_beach", robot);
    Quit(); // before he has told what he found
    ASSERT_EQ(Start(), "");
    robot = Collection::GetObject<Data::Person>(name);
    AnswerByLuck();
    EXPECT_EQ(robot->Charge->Current(), 2);

    Data::Recipe* waiting = Collection::CookBook()->GetRecipe("story_lily_again");
    Logic::LocationExtension::AddStory(Collection::GetObject<Data::Location>("explore_beach"),
                                       As<Data::Story>(Data::Factory::Create(waiting)));
    Search("explore_beach", robot);
    AnswerByLuck();
    EXPECT_EQ(robot->Charge->Current(), 1) << "it was told in place of work";
    Search("explore_beach", robot);
    EXPECT_FALSE(Collection::GetObject(name));
}

TEST_F(LaterSearches, LeaveNoBeatenRobotBehind)
{
    Begin(2026, 6, 10);
    Know({"explore_beach"});
    Data::Person* robot = Logic::PersonHelper::GenerateConsumablePerson();
    const std::string name = robot->Id.Value();
    Search("explore_beach", robot);
    robot->Energy->RawCurrent = 0; // as after a lost fight
    AnswerByLuck();
    EXPECT_FALSE(Collection::GetObject(name)) << "nobody heals it";
}

TEST_F(LaterSearches, MeetTheTigerUntilSheHasSigned)
{
    Begin(2026, 6, 10);
    Know({"explore_jungle"});
    Logic::LocationExtension::Unlock(Collection::GetObject<Data::Location>("forage_creepers"));
    GoTo(2026, 6, 11);
    for (int times = 0; times < 20 && !HasSigned(); ++times)
    {
        SendTo("explore_jungle");
        ASSERT_TRUE(IsTold("story_lily_again")) << times;
        AnswerByLuck();
    }
    EXPECT_TRUE(HasSigned());
    SendTo("explore_jungle");
    EXPECT_FALSE(IsTold("story_lily_again"));
    AnswerByLuck();

    // A game from before she came again, with newer content.
    for (bool wasBeaten : {true, false})
    {
        Collection::GetObject("explore_jungle")->Memory.Clear();
        AchievementManager::GetAchievement("achievement_brawler_3")->counter = wasBeaten;
        Collection::RemoveObject(Collection::GetObject("forage_stew"));
        Quit();
        ASSERT_EQ(Start(), "");
        EXPECT_EQ(HasSigned(), wasBeaten);
    }
}

}
