#include "events/YearOnTheIsland.h"

#include "content/records/places/Build.h"
#include "engine/input/Button.h"
#include "engine/input/Onlooker.h"
#include "events/cupids/CupidItem.h"
#include "events/seasons/XmasButton.h"
#include "events/seasons/XmasRewardView.h"
#include "island/map/ExploreMapView.h"
#include "island/map/MapVisitor.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/language/Gain.h"
#include "rules/wants/WantManager.h"
#include "shop/packs/CardPackXmasView.h"
#include "ui/views/GameMember.h"

using namespace Engine;
using namespace ThornwakeIsland;
using Data::Collection;
namespace LockExtension = Logic::LockExtension;

// Whether a season has laid this picture over the map.
static bool LiesOnMap(const char* picture)
{
    std::vector<MapChunk> over;
    for (const MapVisitor& visitor : MapVisitor::All()) visitor.Draw(over);
    return std::ranges::count(over, Sprites::Get(picture), &MapChunk::Sprite) > 0;
}

TEST_F(YearOnTheIsland, BringsEachSeasonAndTakesItAwayAgain)
{
    Begin(2026, 12, 1);
    Know({"explore_ridge", "explore_palms", "explore_clearing", "explore_meadow", "explore_cavern"});
    Live(2026, 12, 2);
    EXPECT_FALSE(XmasButton::instance->Object->IsActive());
    EXPECT_FALSE(LiesOnMap("map_tree_dress"));
    EXPECT_TRUE(Collection::Flavor.empty());
    AnswerStories();

    // Christmas: two elves are hired, and one bag is bought.
    Live(2026, 12, 12);
    EXPECT_TRUE(IsTold("story_xmas_intro"));
    auto tellsAmbrose = [] // people come home until he has something to tell
    {
        auto* place = Collection::GetObject("explore_xmas"); // any would do; this one has nothing else to tell
        for (int times = 0; times < 200; ++times) Logic::WantManager::TriggerWants(place, place);
        return IsTold("story_xmas_ambrose");
    };
    EXPECT_FALSE(tellsAmbrose()) << "nobody has heard of the socks yet";
    AnswerStories();
    EXPECT_TRUE(tellsAmbrose());
    AnswerStories();
    EXPECT_FALSE(tellsAmbrose()) << "once a season";
    AnswerStories();
    EXPECT_TRUE(XmasButton::instance->Object->IsShown());
    EXPECT_TRUE(Sees("camp_winter"));
    EXPECT_TRUE(LiesOnMap("map_tree_dress"));
    EXPECT_EQ(Collection::Flavor, "chr");
    Shoot("xmas");
    SetStock("part_normal_sock", 90);
    XmasButton::instance->ShowInfo();
    stage.Run(1);
    Shoot("xmas_window");
    XmasRewardView::instance->OnBuyClick();
    EXPECT_EQ(Stock("part_normal_sock"), 50);
    EXPECT_FALSE(LockExtension::IsLocked(Collection::GetObject("person_elf_1")));
    stage.Run(1);
    Shoot("xmas_window2");
    SetStock("resource_gem", 300);
    XmasRewardView::instance->OnBuyClick(); // too few for the next: the bag is offered instead
    stage.Run(1);
    Shoot("socks");
    CardPackXmasView::instance->OnBuyClick();
    EXPECT_GE(Stock("part_normal_sock"), 50 + 64) << "the first elf finds more of them";
    stage.Run(3);
    Shoot("socks2");
    EXPECT_LT(Stock("resource_gem"), 300);
    EXPECT_FALSE(CardPackXmasView::instance->buyButton->Object->IsShown());
    SetStock("resource_gem", 300);
    const Vec2 oneMore = CardPackXmasView::instance->againButton->Object->WorldPosition(); // where the price comes
    for (int taps = 0; taps < 8; ++taps)
    {
        stage.Press(oneMore);
        stage.Release();
        stage.Run(0.3);
    }
    EXPECT_EQ(Stock("resource_gem"), 300) << "nobody reads it while they go on tapping";
    stage.Run(1);
    stage.Tap(*CardPackXmasView::instance->buyButton->Object);
    EXPECT_LT(Stock("resource_gem"), 300) << "one bag leads to the next";
    stage.Run(3);
    CardPackXmasView::instance->ShowPackAgain();
    stage.Run(1);
    EXPECT_TRUE(CardPackXmasView::instance->IsVisible());

    Live(2027, 1, 7);
    EXPECT_TRUE(IsTold("story_xmas_fail"));
    EXPECT_FALSE(CardPackXmasView::instance->IsVisible() || XmasRewardView::instance->IsVisible()) << "nobody takes socks until next year";
    EXPECT_FALSE(XmasButton::instance->Object->IsActive());
    EXPECT_FALSE(Sees("camp_winter"));
    EXPECT_FALSE(LiesOnMap("map_tree_dress"));
    EXPECT_TRUE(Collection::Flavor.empty());
    AnswerStories();

    // Winter comes when the jungle has been found, and the yeti goes home content.
    Logic::Gain::Parse("<gain><unlock><one id='build_campfire'/></unlock></gain>", nullptr);
    Logic::ItemExtension::ChangeToFull(Collection::GetObject<Data::Build>("build_campfire")->Amount);
    Live(2027, 1, 12);
    EXPECT_FALSE(IsTold("story_winter_intro"));
    Know({"explore_jungle", "explore_waterfall"});
    stage.Run(65);
    EXPECT_TRUE(IsTold("story_winter_intro"));
    AnswerStories();
    EXPECT_TRUE(Onlooker().Sees("build_campfire/snow"));
    EXPECT_TRUE(IsOpen("explore_weald"));
    GameMember::Find<ExploreMapView>()->Open();
    stage.Run(4);
    Shoot("winter_map");
    GameMember::Find<ExploreMapView>()->Close();
    stage.Run(2);
    Logic::Gain::Parse("<gain><itemModifier id='key_yeti' current='1'/></gain>", nullptr);
    Live(2027, 2, 1);
    EXPECT_FALSE(IsTold("story_winter_fail"));
    EXPECT_FALSE(Onlooker().Sees("build_campfire/snow"));
    EXPECT_TRUE(IsOpen("explore_weald")) << "the way there stays open";
    EXPECT_TRUE(stage.Find("map_village_1")->IsActive());

    // Valentine's is over before somebody has found the spring.
    Live(2027, 2, 12);
    EXPECT_TRUE(IsTold("story_valentines_intro"));
    EXPECT_FALSE(LockExtension::IsLocked(Collection::GetObject("person_jenny")));
    AnswerStories();
    EXPECT_TRUE(IsOpen("explore_rose_path"));
    Shoot("valentines");
    Live(2027, 2, 25);
    EXPECT_TRUE(IsTold("story_valentines_fail"));
    EXPECT_FALSE(IsOpen("explore_rose_path"));
    AnswerStories();

    // Halloween is left with a wing, and goes on there a year later.
    Live(2027, 10, 21);
    EXPECT_TRUE(IsTold("story_halloween_intro"));
    AnswerStories();
    EXPECT_TRUE(IsOpen("explore_graveyard"));
    EXPECT_EQ(Collection::Flavor, "halloween");
    Shoot("halloween");
    Logic::Gain::Parse("<gain><itemModifier id='part_bat_wing' current='1'/></gain>", nullptr);
    Live(2027, 11, 7);
    EXPECT_TRUE(IsTold("story_halloween_fail"));
    EXPECT_FALSE(IsOpen("explore_graveyard"));
    AnswerStories();
    Quit();

    Begin(2028, 10, 21);
    stage.Run(65);
    EXPECT_FALSE(IsTold("story_halloween_intro"));
    EXPECT_FALSE(IsOpen("explore_graveyard"));
    EXPECT_TRUE(IsOpen("explore_timber"));
}

TEST_F(YearOnTheIsland, LettersWithWingsBringSocksAtChristmas)
{
    Begin(2026, 12, 1);
    Know({"explore_palms", "explore_clearing"});
    Live(2026, 12, 12);
    AnswerStories();
    ASSERT_TRUE(stage.RunUntil([&] { return stage.Sees("CupidItemXmas"); }, 1300));
    const int socks = Stock("part_normal_sock"), gems = Stock("resource_gem");
    stage.Run(1);
    stage.Find("CupidItemXmas")->Get<CupidItem>()->OnClick();
    EXPECT_GE(Stock("part_normal_sock"), socks + 2);
    EXPECT_EQ(Stock("resource_gem"), gems);
}

TEST_F(YearOnTheIsland, ShowsTheShipOnTheMapWhileSheIsInTheBay)
{
    Begin(2026, 12, 1);
    EXPECT_FALSE(stage.Find("seasons/ship")->IsActive());
    Logic::Gain::Parse("<gain><unlock><one id='build_mailsack'/></unlock></gain>", nullptr);
    Live(2026, 12, 2);
    EXPECT_TRUE(stage.Find("seasons/ship")->IsActive());
}

TEST_F(YearOnTheIsland, TellsWhatChristmasIsAboutWhereTheMapHasItsQuestionMark)
{
    Begin(2026, 12, 1);
    Know({"explore_palms", "explore_clearing"});
    Live(2026, 12, 12);
    AnswerStories();
    GameMember::Find<ExploreMapView>()->Open();
    stage.Run(4);
    stage.Press({60, -80});
    stage.Move({-60, 200}, 0.5); // to the tree with the socks
    stage.Release();
    stage.Run(1);
    stage.Tap(*stage.Find("xmas timer/slot/icons_question"));
    stage.Run(1);
    EXPECT_TRUE(stage.Sees("christmas"));
}
