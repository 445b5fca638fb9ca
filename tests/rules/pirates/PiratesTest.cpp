#include "rules/pirates/Pirates.h"
#include "content/reading/Json.h"
#include "content/reading/Xml.h"
#include "content/records/items/Item.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/pirates/GrindTree.h"
#include "rules/pirates/PirateFight.h"
#include "rules/pirates/PirateReward.h"
#include "rules/pirates/PirateVisit.h"
#include "support/Island.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using Data::Collection;
using Data::Json;
using Engine::DateTime;
using Engine::TimeSpan;
using Engine::UnixEpoch;

class PirateRules : public Island
{
protected:
    PirateRules() { Start(Shipped()); }
};

static DateTime At(double minutes)
{
    return UnixEpoch + TimeSpan::FromMinutes(minutes);
}

// A week from one visit to the next; they stay two days.
static constexpr double Week = 10080, First = 2520;

TEST_F(PirateRules, FindTheVisitOfAnyMoment)
{
    struct Case
    {
        double Now;
        double Start;
        bool IsOpen;
    };
    PirateVisitSettings settings{._start = First, ._delay = Week, ._duration = 2880};
    for (const Case& c : {
             Case{First, First, false},
             Case{First + 1, First, true},
             Case{First + 2880, First, false},
             Case{First + 3 * Week + 1440, First + 3 * Week, true},
             Case{First + 200'000 * Week + 1, First + 200'000 * Week, true},
             Case{First - 1, First - Week, false},
         })
    {
        PirateVisit visit(settings, At(c.Now));
        EXPECT_EQ(visit.Start, At(c.Start)) << c.Now;
        EXPECT_EQ(visit.Return, At(c.Start + Week)) << c.Now;
        EXPECT_EQ(visit.IsOpen(At(c.Now)), c.IsOpen) << c.Now;
    }
    EXPECT_EQ(PirateVisit({._start = 0, ._delay = Week, ._duration = 2880}, At(60)).ToString(At(60)),
              "Visit - current: 01/01/1970 01:00:00, start: 01/01/1970 00:00:00, end: 01/03/1970 00:00:00, return: 01/08/1970 00:00:00, "
              "duration: 2.00:00:00, delay: 7.00:00:00");
    EXPECT_EQ(PirateVisit({._start = First, ._delay = 0, ._duration = 9}, At(1e9)).Start, At(First)) << "there is nothing to count by";
    EXPECT_TRUE(PirateVisit({._start = 5, ._delay = 1e-9, ._duration = 9}, At(1e9)).IsOpen(At(1e9 + 1))) << "and nobody waits for it";
}

TEST_F(PirateRules, PlayOneCycleUntilTheyAreAnnouncedAnew)
{
    PirateSettings settings;
    settings.Visit = {._start = First, ._delay = Week, ._duration = 2880};
    PirateData data;
    EXPECT_TRUE(PirateCycle::IsOver(data, settings.Visit, At(First + Week)));
    PirateCycle::Begin(data, settings);
    ASSERT_EQ(data.challenges.size(), 4u);
    EXPECT_EQ(data.challenges.back(), ChallengeType::CAPTAIN);
    for (int won = 0; won < 4; ++won) EXPECT_EQ(PirateCycle::Advance(data), won == 3);
    EXPECT_TRUE(data.isCompleted && data.isRewarded);
    EXPECT_FALSE(PirateCycle::IsOver(data, settings.Visit, At(First + 5 * Week))) << "the same announcement";
    settings.Visit._start = First + Week;
    EXPECT_FALSE(PirateCycle::IsOver(data, settings.Visit, At(First + Week - 1)));
    EXPECT_TRUE(PirateCycle::IsOver(data, settings.Visit, At(First + Week)));
    data.timestamp = First + 900 * Week;
    EXPECT_TRUE(PirateCycle::IsOver(data, settings.Visit, At(First + Week))) << "the clock was years ahead";
}

TEST_F(PirateRules, RememberWhereTheCaptainWas)
{
    PirateSettings settings;
    PirateData data;
    PirateCycle::Begin(data, settings);
    PirateCycle::Begin(data, settings);
    EXPECT_FALSE(PirateCycle::IsFailureDue(data)) << "she has told nothing yet";

    data.captain = {.previousStory = "captain_1_3", .currentStory = "captain_2_1"};
    data.isRewarded = true;
    PirateCycle::Begin(data, settings);
    EXPECT_TRUE(PirateCycle::IsRewardDue(data));
    data.isRewarded = false; // the flag was given
    EXPECT_FALSE(PirateCycle::IsRewardDue(data) || PirateCycle::IsFailureDue(data));
    PirateCycle::Begin(data, settings); // and the visit ended too early
    EXPECT_TRUE(PirateCycle::IsFailureDue(data));
}

TEST_F(PirateRules, KeepWhatTheyPlayed)
{
    PirateData data;
    PirateCycle::Begin(data, {});
    data.flags = {0, 2};
    data.bet.count = 2;
    PirateData kept;
    std::string text = Json::Of(data).Write();
    ASSERT_TRUE(Json::Read(text).Into(kept));
    EXPECT_EQ(Json::Of(kept).Write(), text);
    EXPECT_EQ(kept.challenges, data.challenges);
}

// ---- Lucky dips ----

static std::string Draw(const GrindBranch& branch)
{
    std::string text = fmt::format("{}{}", branch.isVisited ? "*" : "", branch.isCorrect ? "coin" : "");
    text += Data::Factory::OuterXml(branch.node.Node).substr(0, 80) + "(";
    for (const GrindBranch* child : branch.children) text += Draw(*child);
    return text + ")";
}

static std::vector<GrindBranch*> LeavesOf(GrindTree& tree)
{
    std::vector<GrindBranch*> leaves;
    for (int position = 0; position < int(tree.Visited().size()); ++position)
        if (GrindBranch* branch = tree.At(position); branch->children.empty()) leaves.push_back(branch);
    return leaves;
}

TEST_F(PirateRules, LetDipsTakeAsManyTriesAsAreSet)
{
    constexpr int Dips = 60;
    for (int tries : {5, 10})
        for (int tier = 0; tier < 3; ++tier)
        {
            int taken = 0;
            for (int seed = 0; seed < Dips; ++seed)
            {
                GrindTree tree({.seed = seed, .tier = tier, .numberOfTries = tries, .position = -1, .templateIndex = 0, .visited = {}});
                std::vector<GrindBranch*> left = LeavesOf(tree);
                for (; !tree.IsWon(); ++taken) tree.Visit(*Engine::Random::Shared().TakeOne(left));
            }
            EXPECT_NEAR(double(taken) / Dips, tries, tries * 0.2) << tier;
        }
}

TEST_F(PirateRules, HideTheSameCoinsAfterARestart)
{
    for (int tier = 0; tier < 3; ++tier)
        for (int kind = 0; kind < 3; ++kind)
        {
            GrindPartData data{.seed = 100 + tier, .tier = tier, .numberOfTries = 10, .position = -1, .templateIndex = kind, .visited = {}};
            GrindTree tree(data);
            ASSERT_TRUE(tree.Root());
            EXPECT_EQ(tree.Target(), 3 + tier);
            std::string before = Draw(*tree.Root());
            EXPECT_EQ(before, Draw(*GrindTree(data).Root()));

            std::vector<GrindBranch*> leaves = LeavesOf(tree);
            EXPECT_GE(std::ranges::count_if(leaves, &GrindBranch::isCorrect), tree.Target());
            EXPECT_GE(leaves.size(), 8u);
            for (GrindBranch* leaf : leaves)
            {
                EXPECT_FALSE(tree.Root()->isVisited);
                tree.Visit(*leaf);
            }
            EXPECT_TRUE(tree.Root()->isVisited) << "when everything was";
            EXPECT_TRUE(tree.IsWon());
            data.visited = tree.Visited();
            EXPECT_EQ(Draw(*GrindTree(data).Root()), Draw(*tree.Root()));
        }
}

// ---- Fights and rewards ----

TEST_F(PirateRules, FightAsWellAsTheCastaways)
{
    EXPECT_EQ(PirateFight::Level(180), 1);
    EXPECT_EQ(PirateFight::Level(200), 8);
    EXPECT_EQ(PirateFight::Level(90'000), 200);
    Engine::Random::Shared().Feed({0.2f, 0.6f});
    EnemySettings enemy = PirateFight::MakeEnemy(1);
    EXPECT_EQ(enemy.EnergyMax, 280) << "100, and 120 and 60 for the first level";
    EXPECT_EQ(enemy.FightSkillMax, 15);
    EXPECT_EQ(enemy.Chance, 58);
}

TEST_F(PirateRules, GiveWhatIsOfUse)
{
    PirateRewards tables;
    PirateData data;
    data.flags.assign(tables.Flags.size(), 0);
    for (int i = 0; i < 200; ++i)
    {
        StoryRewardItem reward = PirateReward::Draw(tables, i % 3, data);
        EXPECT_NE(reward.Type, StoryRewardType::Essence) << "nobody knows it yet";
        EXPECT_GT(reward.Amount, 0);
    }
    EXPECT_EQ(PirateReward::Draw(tables, 3, data).Type, StoryRewardType::Part);
    for (const char* id : Pirates::Buildings) Logic::ItemExtension::ChangeToFull(Collection::GetObject<Data::Build>(id)->Amount);
    EXPECT_EQ(PirateReward::Draw(tables, 3, data).Type, StoryRewardType::Resource) << "all their parts are built in";
    EXPECT_EQ(PirateReward::Draw({.Flags = {}, .SmallRewards = {}}, 0, data).Type, StoryRewardType::Resource);

    StoryRewardItem flag = PirateReward::DrawFlag(tables);
    PirateReward::Give(flag, tables, data);
    PirateReward::Give(flag, tables, data);
    EXPECT_EQ(std::ranges::count(data.flags, 2), 1);
}

}
