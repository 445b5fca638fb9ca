#include "rules/hunt/HuntData.h"
#include "support/Island.h"

#include <map>

namespace ThornwakeIsland::Logic
{

namespace
{

class HuntRules : public Island
{
protected:
    HuntRules()
    {
        Start(Compile("<person id='hunt_gremlin'/><person id='hunt_bee'/><person id='hunt_yeti'/><person id='adam'><skills><skill "
                      "type='fight' current='100' max='100'/></skills><vanilla/></person>"));
    }
};

}

TEST_F(HuntRules, MakeOpponentsToMeasure)
{
    HuntSettings built;
    struct Fight
    {
        int Tier, Level;
        float EnergyRoll, Energy, FightRoll, Fight;
    };
    for (const Fight& fight : {Fight{2, 10, 50, 3250, 20, 19}, Fight{1, 1, 0, 160, 0, 15}, Fight{3, 100, 100, 72100, 100, 213}})
    {
        EXPECT_EQ(built.CalculateEnergy(fight.Tier, fight.Level, fight.EnergyRoll), fight.Energy);
        EXPECT_EQ(built.CalculateFightSkill(fight.Tier, fight.Level, fight.FightRoll), fight.Fight);
    }
    for (auto [roll, chance] : std::map<float, float>{{0, 10}, {2.9f, 20}, {3, 20}, {30, 52}, {40, 58}, {89.9f, 90}, {90, 90}, {100, 90}})
        EXPECT_EQ(built.CalculateChance(roll), chance) << roll;
    EXPECT_EQ(built.Create(1, 1).EnergyMax, 50) << "the first one is always the same";
}

TEST_F(HuntRules, MeetOnlyWhoLivesHere)
{
    auto settings = HuntSettings::FromJson(R"({"Enemies": [
        {"Id": "hunt_bee", "MinLevel": 1, "Chance": 10, "Cid": 2}, {"Id": "hunt_nobody", "MinLevel": 1, "Chance": 99999},
        {"Id": "hunt_yeti", "MinLevel": 5, "Chance": 30, "Cid": 1}]})");
    EXPECT_EQ(settings->AllEnemies().front().Id, "hunt_yeti") << "in the order of the book";
    std::map<std::string, int> met;
    for (int i = 0; i < 400; ++i) ++met[settings->RandomEnemy(1)->Id], ++met[settings->RandomEnemy(7)->Id];
    EXPECT_EQ(met.size(), 2u);
    EXPECT_GT(met["hunt_bee"], 400 + 50);
    EXPECT_GT(met["hunt_yeti"], 250);
    EXPECT_EQ(HuntSettings().RandomEnemy(1)->Id, "hunt_gremlin") << "nobody has a chance: the first of all";
    EXPECT_FALSE(HuntSettings::FromJson(R"({"Enemies": []})")->RandomEnemy(1));
}

TEST_F(HuntRules, BearAnySettings)
{
    EXPECT_FALSE(HuntSettings::FromJson("[12"));
    EXPECT_EQ(HuntSettings::FromJson("")->_huntDuration, 21600);
    auto odd = HuntSettings::FromJson(
        R"({"_huntDuration": -5, "tierCoef": [2], "Reward": [], "chanceBorders": [], "Enemies": [{"Id": "hunt_bee", "Uid": 2000000000}]})");
    EXPECT_EQ(odd->HuntDuration(), HuntSettings().HuntDuration());
    EXPECT_EQ(odd->CalculateEnergy(3, 1, 0), HuntSettings().CalculateEnergy(3, 1, 0));
    EXPECT_EQ(odd->CalculateChance(7), 50);
    HuntData data;
    data.ChangeLevel(1, *odd);
    for (int fight = 0; fight < 3; ++fight) data.Next();
    EXPECT_TRUE(data.IsComplete);
    EXPECT_EQ(data.UniqueKills(), 0) << "nobody counts so far";
}

// Two restarts in a hunt, or a wrong clock, change nothing but what can't be.
TEST_F(HuntRules, KeepAnHonestWindow)
{
    HuntSettings settings;
    DateTime now = *DateTime::Of(2026, 7, 1);
    struct Case
    {
        double Start, End, StartsThen, EndsThen; // hours from now
    };
    for (const Case& c :
         {Case{-1, 5, -1, 5}, Case{3, 9, 3, 9}, Case{-40, -34, -40, -34}, Case{500, 506, 3, 9}, Case{-1, 60, -1, 5}, Case{2, 1, 2, 2}})
    {
        HuntData data;
        data.HuntStart = now + TimeSpan::FromHours(c.Start);
        data.HuntEnd = now + TimeSpan::FromHours(c.End);
        auto read = HuntData::FromJson(data.ToJson(), settings, now);
        EXPECT_EQ((read->HuntStart - now).TotalHours(), c.StartsThen) << c.Start;
        EXPECT_EQ((read->HuntEnd - now).TotalHours(), c.EndsThen) << c.End;
    }
    EXPECT_EQ(HuntData::FromJson(R"({"Level":2})", settings, now)->HuntLastCompleted, now) << "older games didn't note it";
    EXPECT_EQ(CalculateLevelFromVanilla(), 1) << "100 for one";

    HuntData data;
    data.MarkTime(settings, now, false);
    EXPECT_EQ(HuntState::Create(data, settings, now, true).ToString() + data.ToString(),
              "[HuntState: Type:Waiting, TimeRemaining: 10800 ][HuntData] = Level: 1,Tier: 1");
}

}
