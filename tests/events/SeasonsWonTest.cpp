#include "events/YearOnTheIsland.h"

#include "content/records/Duration.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/recipes/Want.h"
#include "events/seasons/XmasButton.h"
#include "events/seasons/XmasRewardView.h"
#include "rules/events/LiveEvents.h"
#include "rules/shop/DailyReward.h"
#include "rules/wants/Wants.h"
#include "story/StoryBook.h"
#include "story/StoryManager.h"

using namespace Engine;
using namespace ThornwakeIsland;
using Data::Collection;
namespace LocationExtension = Logic::LocationExtension;
namespace LockExtension = Logic::LockExtension;

// Each season, from its first story to its last.

static bool IsLocked(const char* id)
{
    return LockExtension::IsLocked(Collection::GetObject(id));
}

TEST_F(YearOnTheIsland, SetsSomebodyFreeAtHalloween)
{
    Begin(2026, 10, 15);
    Know({"explore_meadow"});
    Live(2026, 10, 21);
    ASSERT_TRUE(IsTold("story_halloween_intro"));
    AnswerByLuck();
    int visits = 0;
    for (; visits < 40 && IsLocked("person_ghost"); ++visits)
        Visit(IsOpen("explore_columns") ? "explore_columns" : IsOpen("explore_timber") ? "explore_timber" : "explore_graveyard");
    EXPECT_FALSE(IsLocked("person_ghost"));
    EXPECT_GE(visits, 30) << "a page a visit";
    Live(2026, 11, 7);
    EXPECT_FALSE(IsTold("story_halloween_fail"));
    EXPECT_FALSE(IsOpen("explore_graveyard"));
    EXPECT_TRUE(stage.Find("map_colonel_1")->IsActive());

    Live(2027, 10, 21);
    EXPECT_FALSE(IsTold("story_halloween_intro"));
    EXPECT_TRUE(IsOpen("explore_graveyard"));
    EXPECT_FALSE(IsOpen("explore_timber"));
    SendTo("explore_graveyard");
    EXPECT_TRUE(IsTold("story_halloween_reunion"));
}

TEST_F(YearOnTheIsland, LeavesThoseAtWorkWhereASeasonBegins)
{
    Begin(2026, 10, 15);
    Know({"explore_meadow"});
    auto* meadow = Collection::GetObject<Data::Explore>("explore_meadow");
    for (Data::Duration* duration : {meadow->Discover->Duration, meadow->Search->Duration}) duration->Days = 20;
    for (const char* price : {"resource_food", "resource_rope"}) SetStock(price, 300);
    SetOut("explore_meadow");
    Live(2026, 10, 21);
    ASSERT_TRUE(IsTold("story_halloween_intro"));
    EXPECT_TRUE(LocationExtension::IsOccupied(meadow));
    AnswerByLuck();
    EXPECT_TRUE(LocationExtension::IsOccupied(meadow));
}

TEST_F(YearOnTheIsland, ClosesTheOpeningOfASeasonThatIsLongOver)
{
    Begin(2026, 10, 15);
    Know({"explore_meadow"});
    Live(2026, 10, 21);
    auto isOpen = [] { return StoryManager::instance->Current() && StoryManager::instance->Current()->Id() == "story_halloween_intro"; };
    stage.SetUtc(*DateTime::Of(2026, 11, 6, 11, 59));
    stage.Run(120);
    EXPECT_TRUE(isOpen()) << "somebody may be reading it";
    Live(2026, 12, 5);
    EXPECT_FALSE(isOpen());
    EXPECT_FALSE(IsTold("story_halloween_fail"));
    Live(2027, 10, 21);
    EXPECT_TRUE(isOpen());
}

TEST_F(YearOnTheIsland, PaysThoseWhoWereDoneWhenASeasonBegan)
{
    Begin(2026, 10, 15);
    Know({"explore_meadow"});
    Live(2026, 10, 19);
    for (const char* price : {"resource_food", "resource_rope"}) SetStock(price, 300);
    SetOut("explore_meadow");
    stage.Run(2);
    Quit();
    GoTo(2026, 10, 21);
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    EXPECT_TRUE(IsTold("story_halloween_intro"));
    EXPECT_EQ(Collection::GetObject<Data::Explore>("explore_meadow")->Amount->Sequence, 1);
}

TEST_F(YearOnTheIsland, TellsNextYearWhatNobodyCouldReadAtTheEndOfASeason)
{
    Begin(2026, 10, 15);
    Know({"explore_meadow"});
    Live(2026, 10, 21);
    AnswerByLuck();
    SetOut("explore_graveyard");
    stage.Run(2);
    Quit();
    GoTo(2026, 11, 8);
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    EXPECT_TRUE(IsTold("story_halloween_fail"));
    AnswerByLuck();
    Live(2027, 10, 21);
    AnswerByLuck();
    SendTo("explore_graveyard");
    EXPECT_TRUE(IsTold("story_halloween_bridge"));
}

TEST_F(YearOnTheIsland, HiresTenElvesAtChristmas)
{
    Begin(2026, 12, 1);
    Know({"explore_palms", "explore_clearing"});
    Live(2026, 12, 12);
    AnswerByLuck();
    SetStock("part_normal_sock", 2185);
    SetStock("part_golden_sock", 89);
    XmasButton::instance->ShowInfo();
    stage.Run(1);
    for (int elf = 1; elf <= 10; ++elf)
    {
        XmasRewardView::instance->OnBuyClick();
        XmasRewardView::instance->OnBuyClick(); // the other half of a double tap
        EXPECT_FALSE(IsLocked(("person_elf_" + std::to_string(elf)).c_str()));
        EXPECT_TRUE(elf == 10 || IsLocked(("person_elf_" + std::to_string(elf + 1)).c_str()));
        stage.Run(1.5);
    }
    EXPECT_EQ(Stock("part_normal_sock") + Stock("part_golden_sock"), 0);
    EXPECT_FALSE(XmasRewardView::instance->IsVisible());
    EXPECT_FALSE(XmasButton::instance->Object->IsActive());
    DailyReward gift;
    gift.Load();
    EXPECT_NE(gift.Collect()->Item->Id, "part_golden_sock") << "nobody is left who would take them";
    AnswerByLuck();
    Live(2027, 1, 7);
    EXPECT_FALSE(IsTold("story_xmas_fail"));
    Live(2027, 12, 12);
    EXPECT_TRUE(IsTold("story_xmas_intro"));
    EXPECT_FALSE(XmasButton::instance->Object->IsActive()) << "everybody is there";
}

// Of each place of winter: closed, open, or that its present has come.
static std::string Presents()
{
    std::string states;
    for (const Logic::WinterReward& reward : Logic::LiveEvents::Winter.GetRewards())
        states += reward.completed ? "come " : reward.unlocked ? "open " : "closed ";
    return states;
}

TEST_F(YearOnTheIsland, SendsTwoHomeInWinter)
{
    Begin(2027, 1, 5);
    Know({"explore_waterfall", "explore_jungle"});
    Live(2027, 1, 12);
    ASSERT_TRUE(IsTold("story_winter_intro"));
    AnswerByLuck();
    const Data::Base* weald = Collection::GetObject("explore_weald");
    EXPECT_EQ(Presents(), "open closed closed ");
    Visit("explore_weald");
    EXPECT_FALSE(weald->Memory.Contains("garden_hedge")) << "nobody has been as far as the lake";
    FindOut("explore_weald");
    ASSERT_TRUE(IsOpen("explore_ice_lake") && IsOpen("explore_ice_cave"));
    EXPECT_FALSE(weald->Memory.Contains("garden_hedge")) << "one thing after the other";
    EXPECT_EQ(Presents(), "come open open ");
    stage.SetUtc(*DateTime::Of(2027, 1, 12, 14));
    LeaveTheLastBit("explore_ice_lake");
    SendTo("explore_ice_lake");
    EXPECT_TRUE(weald->Memory.Contains("garden_hedge"));
    AnswerByLuck(); // which may leave the garden to the snow
    FindOut("explore_ice_cave");
    EXPECT_EQ(Presents(), "come come come ");
    Live(2027, 2, 1);
    EXPECT_FALSE(IsTold("story_winter_fail"));
    EXPECT_TRUE(stage.Find("map_village_1")->IsActive() && stage.Find("map_dragon_1")->IsActive());
}

// In a game that was saved before the present had a rule of its own.
TEST_F(YearOnTheIsland, BringsThePresentOfTheWealdInTheNextWinter)
{
    Begin(2027, 1, 5);
    Know({"explore_waterfall", "explore_jungle"});
    Live(2027, 1, 12);
    AnswerByLuck();
    Live(2027, 2, 3);
    AnswerByLuck();
    FindOut("explore_weald");
    EXPECT_EQ(Presents(), "open open open ");
    Collection::GameData()->CookBookVersion->Version = 49;
    Logic::Wants::GetWant("want_winter_weald_gift")->Amount->RawCurrent = 0;
    Quit();
    GoTo(2028, 1, 12);
    ASSERT_EQ(Start(), "");
    stage.Run(65);
    AnswerByLuck();
    EXPECT_EQ(Presents(), "open open open ");
    Visit("explore_jungle");
    EXPECT_EQ(Presents(), "come open open ") << "also for who has found everything in the weald";
    for (int times = 0; times < 10; ++times)
    {
        SendTo(times % 2 ? "explore_jungle" : "explore_weald");
        EXPECT_FALSE(IsTold("winter_reward_weald"));
        AnswerByLuck();
    }
}

// What is eaten is gone from the game, and the next start brings it back as something that was never there.
TEST_F(YearOnTheIsland, GardensInWinterAlsoWhoHasEatenItsPresent)
{
    Begin(2027, 1, 5);
    Know({"explore_waterfall", "explore_jungle"});
    Live(2027, 1, 12);
    AnswerByLuck();
    Know({"explore_weald", "explore_ice_lake", "explore_ice_cave"});
    FindOut("explore_ice_cave");
    SendTo("forage_sorbet");
    ASSERT_FALSE(Collection::GetObject("forage_sorbet"));
    const std::string presents = Presents();
    EXPECT_TRUE(presents.ends_with("come ")) << presents;
    Quit();
    stage.SetUtc(*DateTime::Of(2027, 1, 12, 16));
    ASSERT_EQ(Start(), "");
    EXPECT_EQ(Presents(), presents);
    Collection::GetObject("explore_weald")->Memory.Add("garden_lake_won");
    Visit("explore_ice_cave");
    EXPECT_TRUE(Collection::GetObject("explore_weald")->Memory.Contains("garden_cave"));
}

TEST_F(YearOnTheIsland, TellsAllOfWinterWhenNobodyGoesThereAnyMore)
{
    Begin(2027, 1, 5);
    Collection::World()->UseParts = true;
    Know({"explore_waterfall", "explore_jungle"});
    Live(2027, 1, 12);
    AnswerByLuck();
    for (const char* place : {"explore_weald", "explore_ice_lake", "explore_ice_cave"})
    {
        FindOut(place);
        for (Data::ItemAmount* part : Collection::GetObject<Data::Explore>(place)->Search->Parts) part->RawCurrent = 0;
    }
    Data::Base* weald = Collection::GetObject("explore_weald");
    weald->Memory = {"garden_hedge", "garden_hedge_won", "garden_lake", "garden_lake_won"};
    LockExtension::Unlock(Collection::GetObject("person_oliver"));
    Live(2027, 1, 14);
    for (int trips = 0; trips < 200 && !weald->Memory.Contains("garden_cave"); ++trips)
    {
        SendTo("explore_jungle");
        AnswerByLuck();
    }
    EXPECT_TRUE(weald->Memory.Contains("garden_cave"));
    EXPECT_TRUE(Collection::GetObject("explore_ice_lake")->Memory.Contains("scarf"));
}

TEST_F(YearOnTheIsland, TellsNothingOfWinterBeforeItsPlacesAreFound)
{
    Begin(2027, 1, 5);
    Know({"explore_waterfall", "explore_jungle"});
    Live(2027, 1, 12);
    AnswerByLuck();
    Data::Base* weald = Collection::GetObject("explore_weald");
    for (const List<Text>& gardens : {List<Text>{}, List<Text>{"garden_hedge", "garden_hedge_won"},
                                      List<Text>{"garden_hedge", "garden_hedge_won", "garden_lake", "garden_lake_won"}})
    {
        weald->Memory = gardens;
        for (int trips = 0; trips < 60; ++trips) Visit("explore_jungle");
        EXPECT_EQ(weald->Memory.Count(), gardens.Count());
    }
}

TEST_F(YearOnTheIsland, FindsTheSpringAtValentines)
{
    Begin(2027, 2, 5);
    Know({"explore_cavern", "explore_jungle"});
    Live(2027, 2, 12);
    ASSERT_TRUE(IsTold("story_valentines_intro"));
    AnswerByLuck();
    FindOut("explore_rose_path");
    for (const char* memory : {"pattern", "wedding", "line"})
    {
        Visit("explore_spring_of_life");
        EXPECT_TRUE(Collection::GetObject("explore_spring_of_life")->Memory.Contains(memory)) << memory;
    }
    Live(2027, 2, 25);
    EXPECT_FALSE(IsTold("story_valentines_fail"));
    EXPECT_FALSE(IsOpen("explore_spring_of_life"));
    Live(2028, 2, 12);
    EXPECT_FALSE(IsTold("story_valentines_intro"));
    EXPECT_TRUE(IsOpen("explore_spring_of_life"));
}
