/*
 * Plays effect texts against a small game and checks what they leave behind. Most tests start the
 * game anew, play a text and compare the description of one object with the expected state. Others
 * check that earlier effects survive a later error, that the progress value is put back, and that
 * the Find functions read a text without applying it. Effects change shared game state, so a fresh
 * start has to come before each independent case.
 */
#include "rules/language/Gain.h"

#include "content/reading/Xml.h"
#include "content/records/Duration.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Logic::Gain;

class Effects : public Island
{
protected:
    // A method rather than a constructor, because the tables need a fresh game for each row and
    // not just for each test. Without it, rope gained in one row would count in the next.
    void StartAnew()
    {
        // The numbers are chosen for easy sums: rope starts at 0 of 10, adam and eve at 50 of 100
        // energy, and the hut takes two hours. Adam is the only one unlocked at the start.
        Start(Compile(R"(
            <resource id='rope'><amount max='10'/></resource><resource id='resource_gem'><amount current='5' max='100'/></resource>
            <person id='adam'><energy current='50' max='100'/><skill type='Build' current='2' max='4'/><skill type='Fight'/></person>
            <person id='eve'><energy current='50' max='100'/></person>
            <explore id='beach'><discover><duration seconds='10'/></discover><search><duration hours='2'/></search></explore>
            <build id='hut'><amount max='9'/><duration hours='2'/><cost><itemAmount id='rope' max='8'/></cost></build>
            <init><unlock><one id='adam'/></unlock></init>)"));
    }
};

struct EffectCase
{
    const char* Text;
    const char* After; // what the last thing in it is like
    std::vector<float> Draws = {};
};

TEST_F(Effects, ChangeTheGame)
{
    // Percentages are added to what is there: rope at 4 with percentCurrent 0.5 becomes 6, and
    // percentMax 0.3 of a maximum of 10 gives 3. Raising adam's energy maximum from 100 to 120
    // keeps him half full, so 50 becomes 60 before a current change of +10 makes it 70. For eve,
    // 100 - 95 would leave 5, but the maximum stops at 10 and she holds 5. Skill may pass its
    // maximum, as in 5/4, while the skill at 0/0 gains nothing.
    for (const EffectCase& c : {
             EffectCase{"<unlock><one id='hut'/></unlock>", "hut open 0/9 rope 0/8"},
             EffectCase{"<unlock><one id='hut'/></unlock><lock><one id='hut'/></lock>", "hut locked 0/9 rope 0/8"},

             EffectCase{"<itemModifier id='rope' current='+3'/>", "rope open 3/10"},
             EffectCase{"<itemModifier current='99'><one id='rope'/><one id='adam'/></itemModifier>", "rope open 10/10"},
             EffectCase{"<itemModifier id='rope' current='3'><one id='wood'/></itemModifier>", "rope open 3/10"},
             EffectCase{"<itemModifier id='rope' current='4'/><itemModifier id='rope' percentCurrent='0.5'/>", "rope open 6/10"},
             EffectCase{"<itemModifier id='rope' current='percentMax' percentMax='0.3'/>", "rope open 3/10"},
             EffectCase{"<itemModifier id='rope' current='4'/><cap id='rope' max='2'/>", "rope open 2/2"},
             EffectCase{"<cap max='500'><one id='rope'/></cap>", "rope sealed 0/500"},
             EffectCase{"<cap id='resource_gem' max='2'/>", "resource_gem sealed 5/100"},
             EffectCase{"<itemAmountModifier max='percentMax' percentMax='-0.5'><one id='hut'/></itemAmountModifier>",
                        "hut sealed 0/9 rope 0/4"},

             EffectCase{"<skillModifier type='build' current='3'><one id='adam'/></skillModifier>", "adam open 50/100 5/4 0/0"},
             EffectCase{"<skillModifier type='fight' current='3' max='3'><one id='adam'/></skillModifier>", "adam open 50/100 2/4 0/0"},
             EffectCase{"<energyModifier max='20'><one id='adam'/></energyModifier>", "adam open 60/120 2/4 0/0"},
             EffectCase{"<energyModifier max='20' current='10'><one id='adam'/></energyModifier>", "adam open 70/120 2/4 0/0"},
             EffectCase{"<energyModifier max='20' current='-10'><one id='adam'/></energyModifier>", "adam open 50/120 2/4 0/0"},
             EffectCase{"<energyModifier max='-95'><one id='eve'/></energyModifier>", "eve sealed 5/10"},

             EffectCase{"<gain><itemModifier id='rope' current='3'/></gain><itemModifier id='rope' percentCurrent='1'/>", "rope open 6/10"},
             EffectCase{"<nonsense><itemModifier id='rope' current='3'/></nonsense>", "rope sealed 0/10"},
             EffectCase{"<world useParts='TRUE' useGarden='yes'/>", "rope sealed 0/10"},

             // A choice of chance: 0 draws the first, 1 the last.
             EffectCase{"<select num='1'><itemModifier id='rope' current='1'/><itemModifier id='rope' current='2'/></select>",
                        "rope open 2/10",
                        {1}},
             EffectCase{
                 "<select num='0'><itemModifier id='rope' current='1' selectChance='9'/><itemModifier id='rope' current='2'/></select>",
                 "rope open 1/10",
                 {0.8f}},
             EffectCase{"<select num='5'><itemModifier id='rope' current='1'/><itemModifier id='rope' current='2'/></select>",
                        "rope open 3/10",
                        {1, 1}},
             EffectCase{"<select num='2'><itemModifier id='rope' current='1' selectChance='0'/></select>", "rope sealed 0/10"},
             EffectCase{
                 "<select num='1'><selectItem><check><chance less='0.5'/></check><content><itemModifier id='rope' current='1'/></content>"
                 "</selectItem></select>",
                 "rope sealed 0/10",
                 {0.6f}},
             EffectCase{"<select num='1'><selectItem><check><chance less='0.5'/></check><itemModifier id='rope' "
                        "current='1'/></selectItem></select>",
                        "rope open 1/10",
                        {0.4f}},
         })
    {
        StartAnew();
        // The draws go in after the restart, directly before the text that uses them. For the
        // select rows, num='0' still picks one entry, num='5' takes each of the two entries once
        // (1 + 2 = 3), and an entry with selectChance 0 is not picked even when there is room for
        // it.
        Engine::Random::Shared().Feed(c.Draws);
        Play(c.Text);
        std::string after = c.After;
        // The first word of the expected text is the id to describe, so "hut open 0/9 rope 0/8"
        // looks up hut. An expected text must therefore begin with an id.
        EXPECT_EQ(Describe(after.substr(0, after.find(' '))), after) << c.Text;
    }
}

TEST_F(Effects, ScaleWorkToASecondAtLeast)
{
    StartAnew();
    Play("<durationModifier percentMax='-0.5'><one id='hut'/></durationModifier><durationModifier percentMax='-0.99'><one "
         "id='beach'/></durationModifier>");
    auto* hut = Collection::GetObject<Data::Build>("hut")->Duration;
    // Half of two hours is 3600 seconds, yet the expected result is one second less, 0:59:59. A
    // change in rounding would show here.
    EXPECT_EQ(std::tuple(hut->Hours, hut->Minutes, hut->Seconds), std::tuple(0, 59, 59)) << "as in every game before";
    auto* beach = Collection::GetObject<Data::Explore>("beach");
    // One percent of 10 seconds is a tenth of a second, which is raised to 1. One percent of the
    // two hour search is about 72 seconds, so its minutes read 1.
    EXPECT_EQ(beach->Discover->Duration->Seconds, 1);
    EXPECT_EQ(beach->Search->Duration->Minutes, 1);
}

TEST_F(Effects, AreNewsOnlyWhenTheyOpenSomethingForTheFirstTime)
{
    StartAnew();
    // Adam was unlocked by the init block, and that must not count as news.
    EXPECT_FALSE(Collection::GetObject("adam")->IsNew);
    // Hut opens for the first time here, while adam is already open and is unlocked again without
    // becoming news.
    Play("<unlock><one id='hut'/><one id='adam'/></unlock>");
    EXPECT_TRUE(Collection::GetObject("hut")->IsNew);
    EXPECT_FALSE(Collection::GetObject("adam")->IsNew);
}

TEST_F(Effects, StayWhenALaterOneMakesNoSense)
{
    // Each mistake stands between two gains of one rope. The first gain stays and the second is
    // not reached, so the rope reads 1, neither 0 nor 2.
    for (const char* mistake : {"<select><lock/></select>", "<skillModifier type='juggle'/>", "<gardenReward type='moves'/>"})
    {
        StartAnew();
        EXPECT_THROW(Play("<itemModifier id='rope' current='1'/>" + std::string(mistake) + "<itemModifier id='rope' current='1'/>"),
                     std::runtime_error)
            << mistake;
        EXPECT_EQ(Describe("rope"), "rope open 1/10") << mistake;
    }
    // Malformed text raises XmlError, whereas an unknown but well formed element is passed over
    // without an exception.
    EXPECT_THROW(Gain::Parse("<gain><lock></gain>", nullptr), Data::XmlError);
    EXPECT_NO_THROW(Gain::Parse("<nothing/>", nullptr));
}

TEST_F(Effects, KnowTheProgressOfTheirWantWhileItRuns)
{
    StartAnew();
    Data::Want want;
    want.Content = "<want><gain><lock/><select/></gain></want>";
    // The select without num throws while the want is running with a progress of 0.5. Progress
    // must be back at -1 afterwards, so it has to be reset on the way out of an exception as well
    // as on a normal return.
    EXPECT_THROW(Gain::Parse({nullptr, &want, {true, 0.5f, 0}}), std::runtime_error);
    EXPECT_EQ(Gain::Progress(), -1);
}

TEST_F(Effects, FillTheGardensSavedGame)
{
    StartAnew();
    // Rewards of the same type add up in the saved data: 3 + 2 moves are stored as 5.
    Play("<gardenReward type='moves' amount='3'/><gardenReward type='moves' amount='2'/><gardenReward type='bomb' amount='1'/>");
    EXPECT_EQ(Collection::LoadGardenData("garden"), R"({"specialFiveMoves":5,"specialBomb":1})");
}

TEST_F(Effects, AreFoundWithoutRunning)
{
    StartAnew();
    // The search enters a nested gain but not a select, whose outcome depends on chance. So the
    // modifiers of 1 and 2 are found and the 3 is left out. The first upgrade leads to an id that
    // doesn't exist, so the second one is the answer.
    const char* text =
        "<gain><gain><energyModifier current='1'/></gain><energyModifier current='2'/>"
        "<select num='1'><energyModifier current='3'/></select><upgrade from='hut' to='ghost'/><upgrade from='hut' to='beach'/></gain>";
    std::vector<Data::EnergyModifier> found = Gain::FindEnergyModifiers(text);
    // An assertion that stops the test, because the next line indexes both elements.
    ASSERT_EQ(found.size(), 2u);
    EXPECT_EQ(found[0].Current + found[1].Current, 3);
    EXPECT_TRUE(Gain::FindSkillModifiers(text).empty());
    EXPECT_EQ(Gain::FindEnergyModifiers("<gain><energyModifier current='1'/><broken").size(), 1u) << "what stands before a mistake";
    EXPECT_TRUE(Gain::FindBonuses("<gain><broken", "durationModifier").empty());
    EXPECT_EQ(Gain::FindUpgrade(text),
              (std::vector{Collection::GetObject<Data::Location>("hut"), Collection::GetObject<Data::Location>("beach")}));
}

}
