#include "rules/people/PersonManager.h"

#include "content/records/Equipment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "rules/helpers/LockExtension.h"
#include "rules/work/Work.h"
#include "support/Island.h"

namespace ThornwakeIsland::Logic
{

using Data::Collection;

// Bea takes Al's place.
class Replacing : public Island
{
protected:
    Replacing()
    {
        Start(Compile(R"(
            <hat id='straw'><skillModifier type='explore' current='3'/></hat>
            <tool id='spade'><skillModifier type='explore' current='2'/></tool>
            <person id='al'><energy max='50' current='50'/><skill type='explore' current='1' max='9'/><equipment/></person>
            <person id='bea'><energy max='50' current='50'/><skill type='explore' current='4' max='9'/><equipment useTool='true' useHat='false'/></person>
            <person id='cy'><energy max='50' current='50'/></person>
            <mech id='crab'><energy max='90' current='90'/></mech>
            <labor id='mill'><itemModifier id='wood'/><tier level='1' slots='2'/></labor><labor id='mine'/>
            <init><unlock><one id='al'/><one id='cy'/><one id='mill'/></unlock></init>)"));
    }

    static Data::Person* Who(const char* id) { return Collection::GetObject<Data::Person>(id); }
};

TEST_F(Replacing, TakesOverWorkAndCrew)
{
    auto *mill = Collection::GetObject<Data::Labor>("mill"), *mine = Collection::GetObject<Data::Labor>("mine");
    Work::AddPermanent(mill);
    Work::AddPermanent(mine);
    Work::Add(mine, Who("bea"));
    Work::Add(mill, Who("al"));
    Work::Add(mill, Who("cy"));
    auto* crab = Collection::GetObject<Data::Mech>("crab");
    PersonExtension::Enter(crab, {Who("al"), Who("cy")});

    PersonManager::Upgrade(Who("al"), Who("bea"));

    EXPECT_EQ(Describe("al"), "al locked 50/50 1/9");
    EXPECT_EQ(Describe("bea"), "bea open at mill 50/50 4/9");
    EXPECT_EQ(mill->Assignment->People, (List<Data::Person*>{Who("cy"), Who("bea")}));
    EXPECT_TRUE(mine->Assignment->People.IsEmpty()) << "nobody is in two places";
    EXPECT_EQ(crab->Crew, (List<Data::Person*>{Who("cy"), Who("bea")}));
}

TEST_F(Replacing, TakesOverWhatMayBeWorn)
{
    PersonExtension::Equip(Who("al"), Collection::GetObject<Data::Hat>("straw"));
    PersonExtension::Equip(Who("al"), Collection::GetObject<Data::Tool>("spade"));
    EXPECT_EQ(Describe("al"), "al open 50/50 6/9");

    PersonManager::Upgrade(Who("al"), Who("bea"));

    EXPECT_EQ(Describe("al"), "al locked 50/50 1/9");
    EXPECT_EQ(Describe("bea"), "bea open 50/50 6/9") << "a spade, but no hat";
}

}
