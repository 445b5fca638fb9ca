#include "rules/people/PeopleHelper.h"

#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "rules/helpers/PersonExtension.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using namespace Data::PeopleHelper;
using Data::SkillType;

using Measures = Island;

TEST_F(Measures, LeaveOutWhatCastawaysCarry)
{
    Start(Compile(R"(
        <tool id='spade'><skillModifier type='explore' current='3'/><skillModifier type='forage' current='2'/></tool>
        <person id='al'><vanilla/><energy current='10' max='10'/><skill type='explore' current='5' max='9'/><equipment/></person>
        <person id='bea'><vanilla/><energy current='15' max='20'/></person>
        <person id='sealed'><vanilla/><energy current='90' max='90'/><skill type='explore' current='90' max='90'/></person>
        <person id='bird'><energy current='90' max='90'/></person>
        <init><unlock><one id='al'/><one id='bea'/><one id='bird'/></unlock></init>)"));
    Logic::PersonExtension::Equip(Data::Collection::GetObject<Data::Person>("al"), Data::Collection::GetObject<Data::Tool>("spade"));

    EXPECT_EQ(VanillaPeople().size(), 2u);
    EXPECT_EQ(HpAvgMax(), 15);
    EXPECT_EQ(HpAvgCurrent(), 12.5f);
    EXPECT_EQ(SkillAvgCurrent(SkillType::Explore), 5);
    EXPECT_EQ(SkillAvgMax(SkillType::Explore), 9) << "who can't explore doesn't count";
    EXPECT_EQ(SkillAvgMax(SkillType::Fight), 0) << "nobody can fight";
}

}
