/*
 * Runs conditions written as XML through Check::Parse on one small prepared island and compares
 * whether they pass, which progress they report and which random draw they saw. The fixture loads
 * the island, sends a worker out and lets time pass before a test body starts, so the expected
 * values rest on its amounts and on that order. Further tests cover change counts, the log text of
 * Check::Explain, mistakes that throw, and a want whose text changes between calls.
 */
#include "rules/language/Check.h"

#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "rules/language/Gain.h"
#include "rules/work/Work.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Logic::Check;
using Logic::CheckInfo;

// Adam is open and strong, Eve is dead, Kim was never seen. Adam works alone at the beach, which is discovered to a half. The
// palm is picked bare, the hut is built, wood lies at 5 of 10.
class Conditions : public Island
{
protected:
    Conditions()
    {
        // The init block unlocks the hut and then locks it again, so it ends up locked yet not
        // sealed, while kim, whom nothing unlocks, stays sealed. Eve has a maximum of energy but
        // no current amount, and so counts as dead. The reef has no discover part, which a later
        // test needs.
        Start(Compile(R"(
            <resource id='rope'><amount current='5' max='10'/></resource>
            <person id='adam'><energy current='80' max='100'/></person><person id='eve'><energy max='50'/></person><person id='kim'/>
            <explore id='beach'><discover><amount current='5' max='10'/></discover></explore><explore id='reef'/>
            <forage id='palm'><amount current='4' max='4'/></forage><build id='hut'><amount current='9' max='9'/></build>
            <init><unlock><one id='adam'/><one id='eve'/><one id='beach'/><one id='hut'/></unlock>
                <addMemory id='told'><one id='adam'/></addMemory><lock><one id='hut'/></lock></init>)"));
        auto* beach = Collection::GetObject<Data::Location>("beach");
        Logic::Work::Add(beach, Collection::GetObject<Data::Person>("adam"));
        Logic::Work::SendAll();
        // The work must still be going on after these 90 minutes, as the beach is expected to be
        // busy with adam present. The wait also puts his age past older hours='1', while 1 hour 30
        // minutes still counts as younger.
        Wait({90 * TimeSpan::PerMinute});
    }
};

struct ConditionCase
{
    const char* Text;
    bool Passes;
    float Progress = 1;
    // Id of the place the check is asked from, which decides who counts as together or apart.
    const char* Origin = "";
};

// All conditions in a text must hold, so an empty text passes, and an unknown tag changes nothing.
// Ids of the wrong kind are skipped: the beach has no forage and does not spoil locationForaged,
// nor does the hut spoil personAlive.
TEST_F(Conditions, HoldOrDont)
{
    // Bounds are inclusive: energy 80 passes more='80' with less='80', and 5 ropes pass max='5'
    // but not 5.5. A locationProgress reports its own more bound, not the beach's 5 / 10 = 0.5:
    // 0.3 passes with progress 0.3, 0.6 fails with 0.6, and a lone less gives 0. A locationBuilt
    // after it puts progress back to 1, whereas a failed condition before it does not keep 0.3
    // from being reported.
    for (const ConditionCase& c : {
             ConditionCase{"", true},
             ConditionCase{"<nonsense/>", true},
             ConditionCase{"<sealed><one id='kim'/></sealed>", true},
             ConditionCase{"<sealed><one id='kim'/><one id='adam'/></sealed>", false},
             ConditionCase{"<unsealed><one id='hut'/></unsealed>", true},
             ConditionCase{"<locked><one id='hut'/></locked>", true},
             ConditionCase{"<unlocked><one id='hut'/></unlocked>", false},
             ConditionCase{"<unlocked/>", true},
             ConditionCase{"<unlocked><one id='adam'/></unlocked><locked><one id='adam'/></locked>", false},

             ConditionCase{"<itemAmount item='rope' max='5'/>", true},
             ConditionCase{"<itemAmount item='rope' max='5.5'/>", false},
             ConditionCase{"<itemAmount item='rope'/>", false},

             ConditionCase{"<locationBuilt><one id='hut'/></locationBuilt>", true},
             ConditionCase{"<locationExplored><one id='beach'/></locationExplored>", false},
             ConditionCase{"<locationForaged><one id='palm'/><one id='beach'/></locationForaged>", true},
             ConditionCase{"<locationComplete><one id='palm'/><one id='hut'/><one id='adam'/></locationComplete>", true},
             ConditionCase{"<locationComplete><one id='palm'/><one id='beach'/></locationComplete>", false},
             ConditionCase{"<locationBusy><one id='beach'/></locationBusy>", true},
             ConditionCase{"<locationBusy><one id='palm'/></locationBusy>", false},

             ConditionCase{"<locationProgress more='0.3'><one id='beach'/></locationProgress>", true, 0.3f},
             ConditionCase{"<locationProgress more='0.6'><one id='beach'/></locationProgress>", false, 0.6f},
             ConditionCase{"<locationProgress less='0.6'><one id='beach'/></locationProgress>", true, 0},
             ConditionCase{"<locationProgress more='0.3'/>", false, 0},
             ConditionCase{"<locationProgress more='0.3' equal='0.3'><one id='beach'/></locationProgress>", true, 0.3f},
             ConditionCase{"<locationProgress more='0.3'><one id='beach'/></locationProgress><locationBuilt/>", true, 1},
             ConditionCase{"<locked><one id='adam'/></locked><locationProgress more='0.3'><one id='beach'/></locationProgress>", false,
                           0.3f},

             ConditionCase{"<personEnergy current='1' more='80' less='80'><one id='adam'/></personEnergy>", true},
             ConditionCase{"<personEnergy max='0' more='90'><one id='adam'/></personEnergy>", true},
             ConditionCase{"<personEnergy more='1000'><one id='adam'/></personEnergy>", true},
             ConditionCase{"<personDead><one id='eve'/><one id='hut'/></personDead>", true},
             ConditionCase{"<personAlive><one id='eve'/></personAlive>", false},
             ConditionCase{"<personAlive><one id='adam'/><one id='hut'/></personAlive>", true},

             ConditionCase{"<personTogether><one id='adam'/></personTogether>", true, 1, "beach"},
             ConditionCase{"<personTogether><one id='eve'/></personTogether>", false, 1, "beach"},
             ConditionCase{"<personTogether option='not'><one id='eve'/></personTogether>", true, 1, "beach"},
             ConditionCase{"<personTogether num='2'><one id='adam'/></personTogether>", false, 1, "beach"},
             ConditionCase{"<personTogether option='not'/>", false, 1, "beach"},
             ConditionCase{"<personTogether><one id='eve'/></personTogether>", true},
             ConditionCase{"<personApart><one id='eve'/></personApart>", true, 1, "beach"},
             ConditionCase{"<personApart><one id='eve'/><one id='adam'/></personApart>", false, 1, "beach"},
             ConditionCase{"<personApart><one id='adam'/></personApart>", true},

             ConditionCase{"<older hours='1'><one id='adam'/></older>", true},
             ConditionCase{"<older hours='1' minutes='30'><one id='adam'/></older>", false},
             ConditionCase{"<younger hours='1' minutes='30'><one id='adam'/></younger>", true},
             ConditionCase{"<younger><one id='adam'/></younger>", false},
             ConditionCase{"<hasMemory id='told'><one id='adam'/></hasMemory>", true},
             ConditionCase{"<hasMemory id='told'><one id='eve'/></hasMemory>", false},
             ConditionCase{"<noMemory id='told'><one id='eve'/></noMemory>", true},

             ConditionCase{"<chance less='0.25'/>", true}, // the draw is 0.25
             ConditionCase{"<chance less='0.2'/>", false},
             ConditionCase{"<chance less='0.3'/><chance more='0.2'/>", true},
             ConditionCase{"<chance less='-1' more='-1' equal='0.25'/>", false},
             ConditionCase{"<loggedIn/>", true},
             ConditionCase{"<loggedOut/>", false},
             ConditionCase{"<loggedIn service='facebook'/>", false},
             ConditionCase{"<liveEvent name='xmas' state='active'/>", false},
         })
    {
        // Fed again for each row, since info.Random must show 0.25 even where the text asks for no
        // chance.
        Engine::Random::Shared().Feed({0.25f});
        CheckInfo info = Check::Parse("<want><check>" + std::string(c.Text) + "</check></want>", Collection::GetObject(c.Origin));
        EXPECT_EQ(info.CanTrigger, c.Passes) << c.Text;
        EXPECT_EQ(info.Progress, c.Progress) << c.Text;
        EXPECT_EQ(info.Random, 0.25f) << c.Text;
    }
}

TEST_F(Conditions, CountHowOftenSomethingChanged)
{
    Play("<itemModifier id='rope' current='1'/><itemModifier id='rope' current='1'/>");
    // Two changes make a count of 2, which meets both bounds at once. The palm, which the played
    // text does not touch, does not spoil the match.
    EXPECT_TRUE(Check::Parse("<check><numOfUse less='2' more='2'><one id='rope'/><one id='palm'/></numOfUse></check>", nullptr).CanTrigger);
    EXPECT_FALSE(Check::Parse("<check><numOfUse more='3'><one id='rope'/></numOfUse></check>", nullptr).CanTrigger);
}

TEST_F(Conditions, AreExplainedToWhoWritesThem)
{
    std::string log;
    Engine::Trackable listener;
    Engine::Log::Line.Add(&listener, [&](Engine::Log::Level, const std::string& line) { log += line; });
    Engine::Random::Shared().Feed({0.25f});
    // The draw of 0.25 stays under more='0.3', so the check prints False although less='0.5'
    // holds.
    Check::Explain("<check><chance less='0.5' more='0.3'/></check>", nullptr);
    // Parse must write nothing, as the expected log holds one explanation only.
    Check::Parse("<check><chance less='0.5'/></check>", nullptr);
    EXPECT_EQ(log, "[RangeCheck]\ncheck: False\ntarget: 0\nless: 0.5\nmore: 0.3\nequal: 0\n"
                   "[CheckInfo]canTrigger: False\nprogress: 1\n");
}

TEST_F(Conditions, MakeNoSenseOnlyWhenTheyAreAsked)
{
    // In turn an item that does not exist, a num that is no number, and a place with nothing to
    // discover.
    for (const char* mistake : {
             "<itemAmount item='ghost' max='1'/>",
             "<personTogether num='some'><one id='adam'/></personTogether>",
             "<locationExplored><one id='reef'/></locationExplored>",
         })
    {
        EXPECT_THROW(Check::Parse(Logic::Gain::WrapInCheck(mistake), nullptr), std::runtime_error) << mistake;
        // The failed locked in front keeps the mistake from being evaluated, so the text that
        // throws on its own gives a plain false here.
        EXPECT_FALSE(Check::Parse("<check><locked><one id='adam'/></locked>" + std::string(mistake) + "</check>", nullptr).CanTrigger)
            << mistake;
    }
}

TEST_F(Conditions, FollowTheTextOfTheirWant)
{
    Data::Want want;
    for (bool passes : {true, false, true})
    {
        // The object stays the same while its text changes, so an answer remembered for the object
        // alone would be wrong from the second round on.
        want.Content = passes ? "<want><check/></want>" : "<want><check><locked><one id='adam'/></locked></check></want>";
        EXPECT_EQ(Check::Parse(want, nullptr).CanTrigger, passes);
        EXPECT_EQ(Check::Parse(want, nullptr).CanTrigger, passes);
    }
    want.Content = "<want><check></want>";
    EXPECT_THROW(Check::Parse(want, nullptr), std::runtime_error);
    // A failed parse must not leave a result behind that the next call would hand out.
    EXPECT_THROW(Check::Parse(want, nullptr), std::runtime_error) << "every time";
}

}
