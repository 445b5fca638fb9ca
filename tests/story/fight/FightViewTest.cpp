#include "story/fight/FightView.h"

#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/input/Onlooker.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "scenes/Register.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/outside/Quiet.h"
#include "story/StoryManager.h"
#include "story/StoryScreen.h"
#include "story/fight/FightStatusView.h"
#include "story/fight/Potions.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <numbers>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::Collection;

// One that always loses, at the first blow.
static std::string Bout(const std::string& enemy, const std::string& escape, const std::string& win)
{
    return "<fight><enemy id='" + enemy +
           "'><power current='1' max='1'/><toughness current='1' max='1'/><settings roll='0'/></enemy>"
           "<choice><title>Hit.</title><continue/></choice>" +
           escape + "<win>" + win + "</win><lose><story><choice/></story></lose></fight>";
}

class FightScreen : public StoryScreen
{
protected:
    void Begin(const std::string& fight)
    {
        Write("<choice><title>Begin.</title>" + fight + "</choice>");
        Answer("Begin.");
        Wait();
        ASSERT_TRUE(IsFighting());
    }

    static constexpr const char* Page = "<story><description>Over.</description><choice><title>Good.</title></choice></story>";
};

TEST_F(FightScreen, IsOnlyLeftByWhoCanPay)
{
    Begin(Bout("person_crab", "<choice><title>Pay.</title><cost><itemModifier id='resource_gem' current='-999'/></cost><escape/></choice>",
               Page));
    stage.Tap(*stage.Find("keys/escape"));
    stage.Run(2);
    EXPECT_TRUE(IsFighting());
    EXPECT_TRUE(stage.Sees("missing")) << "and may buy what is missing";
}

TEST_F(FightScreen, LeadsToTheNextFight)
{
    Begin(Bout("person_badger", "", Bout("person_crab", "", Page)));
    stage.Tap(*stage.Find("keys/attack"));
    stage.Run(6);
    ASSERT_TRUE(IsFighting()) << "the second has begun where the first ended";
    stage.Tap(*stage.Find("keys/attack"));
    Wait();
    stage.Run(6);
    EXPECT_EQ(Answers(), std::vector<std::string>{"Good."});
}

TEST_F(FightScreen, LetsNobodyFallBeforeTheirBarIsEmpty)
{
    Write("<choice><title>Begin.</title>" + Bout("person_crab", "", Page) + "</choice>");
    Answer("Begin.");
    stage.Run(1.2); // the bars have just been filled
    stage.Tap(*stage.Find("keys/attack"));
    const Node& figure = *stage.Find("EnemyItemView/card/stand/figure");
    const Node& bar = *stage.Find("EnemyItemView/card/energy/bar/room/general_bar_gain");
    ASSERT_TRUE(stage.RunUntil([&] { return figure.Angle() != 0; }, 4));
    EXPECT_EQ(bar.AnchorMax().X, 0);
    stage.Run(0.5);
    float fallen = figure.Angle();
    for (int frames = 90; frames > 0; --frames, stage.Step()) ASSERT_EQ(figure.Angle(), fallen) << "once is enough";
}

TEST_F(FightScreen, EndsWithItsStory)
{
    Begin(Bout("person_crab", "", Page));
    Logic::LockExtension::Blacklist(Data::Collection::GetObject("explore_reef"), true);
    Wait();
    EXPECT_TRUE(IsOver());
}

// One that had to wait and may go on. Whoever holds the attack button then hits nobody.
TEST_F(FightScreen, MakesRoomForAnOlderStory)
{
    auto* ridge = Collection::GetObject<Data::Location>("explore_ridge");
    StoryManager::CreateStory("story_lamp_lit", ridge);
    Wait();
    LockExtension::Blacklist(ridge, true);
    Begin(Bout("person_badger", "", Bout("person_crab", "", Page)));
    LockExtension::Blacklist(ridge, false);
    stage.Step();
    stage.Press(stage.Find("keys/attack")->WorldPosition());
    stage.Run(2);
    stage.Release();
    Wait();
    EXPECT_FALSE(IsFighting());
    for (const char* words : {"Applaud.", "Clap on."})
    {
        Answer(words);
        Wait();
    }
    for (int enemies = 2; enemies > 0; --enemies)
    {
        ASSERT_TRUE(IsFighting()) << enemies << " still stand";
        stage.Tap(*stage.Find("keys/attack"));
        stage.Run(6);
        Wait();
    }
    EXPECT_EQ(Answers(), std::vector<std::string>{"Good."});
}

// A finger may still be on its way when everybody has left.
TEST_F(FightScreen, NobodyHitsWhoHasRunAway)
{
    Begin(Bout("person_crab", "<choice><title>Run.</title><escape/></choice>", Page));
    Vec2 attack = stage.Find("keys/attack")->WorldPosition();
    stage.Tap(*stage.Find("keys/escape"));
    stage.Press(attack);
    stage.Run(0.3);
    stage.Release();
    Wait();
    EXPECT_TRUE(IsOver());
}

TEST_F(FightScreen, IsToldToWhoeverCollectsEvents)
{
    struct EventList : NoEvents
    {
        bool IsThere() const override { return true; }
        void Send(const std::string& name, const EventFields& fields) override
        {
            std::map<std::string, std::string> said(fields.begin(), fields.end());
            if (name == "fight_end") told += said["outcome"] + " " + said["enemy_id"] + " " + said["enemy_health"] + ", ";
        }
        std::string told;
    } events;
    Outside::Events = &events;
    AnalyticsManager::Init();
    Begin(Bout("person_badger", "", Bout("person_crab", "<choice><title>Run.</title><escape/></choice>", Page)));
    stage.Tap(*stage.Find("keys/attack"));
    stage.Run(6);
    stage.Tap(*stage.Find("keys/escape"));
    Wait();
    Outside::Reset();
    EXPECT_EQ(events.told, "win person_badger 1, escape person_crab 1, ");
}

// On the island itself: potions lie in its store, and its builder sells more.
TEST(FightOnTheIsland, PotionsHealTheWeakest)
{
    Stage stage;
    RegisterScenes();
    stage.Load("Loader");
    stage.Run(12);
    for (const char* words : {"Count the biscuits.", "Break it in two."})
    {
        stage.Tap(*Onlooker().Find(words));
        stage.Run(4);
    }
    Collection::World()->UseHeal = true;
    BuffHelper::GeneratePotions(1);
    BuffHelper::GeneratePotionBuilding(BuffHelper::HealType::Potion);
    for (auto* resource : Collection::GetGroup<Data::Resource>("resource")) resource->Amount->RawCurrent = resource->Amount->Max;
    auto* adam = Collection::GetObject<Data::Person>("person_adam");
    auto* robert = Collection::GetObject<Data::Person>("person_robert");
    adam->Energy->RawCurrent = 2;

    auto* story = New<Data::Story>();
    story->Id = "story_of_the_test";
    story->Content = story->Telling = Bout("person_crab", "", "<story><choice/></story>");
    StoryManager::CreateStory(story, Collection::GetObject<Data::Location>("explore_reef"), {robert, adam}, 1, false, {});
    stage.Run(4);
    for (const char* label : {"Potions: 1", "Potion for"})
    {
        adam->Energy->RawCurrent = 2;
        stage.Run(0.1);
        EXPECT_NE(stage.TextOf("keys/heal").find(label), std::string::npos) << label;
        stage.Tap(*stage.Find("keys/heal"));
        stage.Run(0.5);
        EXPECT_GT(adam->Energy->Current(), 10) << label;
    }
    ASSERT_TRUE(LocationExtension::Pay(Potions::ForSale()));
    adam->Energy->RawCurrent = 2;
    stage.Run(0.1);
    EXPECT_EQ(stage.TextOf("keys/heal"), "Free");
}

// Whatever the chances are, and whichever way the ring runs: the needle ends on a lit status of whoever hits.
TEST(FightWheel, PointsAtTheWinner)
{
    Stage stage;
    Sprite ours, theirs;
    FightStatusView* wheel = nullptr;
    stage.Add("wheel",
              [&](Node& node)
              {
                  wheel = &node.Add<FightStatusView>();
                  wheel->container = &node.AddChild("ring");
                  wheel->friendlyActiveSprite = &ours;
                  wheel->enemyActiveSprite = &theirs;
                  wheel->radius = 100;
                  wheel->sword = &node.AddChild("sword");
                  wheel->sword->Add<Image>();
              });
    auto throwAgainst = [&](float enemy, float roll)
    {
        wheel->SetRoll(enemy);
        wheel->AnimateRoll(roll, 1, 0.1f);
        stage.Run(0.15);
        auto isLit = [&](const Image* status) { return status->Picture == (roll > enemy ? &ours : &theirs); };
        ASSERT_EQ(std::ranges::count_if(wheel->statuses, isLit), 1);
        const float angle = wheel->sword->Angle() * std::numbers::pi_v<float> / 180;
        const Vec2 lit = (*std::ranges::find_if(wheel->statuses, isLit))->Object->Position();
        EXPECT_LT((lit - Vec2{-std::sin(angle), std::cos(angle)} * wheel->radius).Length(), 2) << "it isn't the one under the needle";
    };
    for (bool flip : {false, true})
        for (int chance = 0; chance <= 20; ++chance)
            for (int thrown = 0; thrown <= 50; ++thrown)
            {
                SCOPED_TRACE(fmt::format("{} of 50 against {} of 20{}", thrown, chance, flip ? ", mirrored" : ""));
                wheel->flip = flip;
                throwAgainst(float(chance) / 20, float(thrown) / 50);
            }
    for (int size : {20, 5})
    {
        wheel->numStatuses = size;
        wheel->Create();
        stage.Run(0.1);
        EXPECT_EQ(wheel->container->LiveChildren().size(), size_t(size));
        throwAgainst(0.5f, 0.9f);
    }
}

}
