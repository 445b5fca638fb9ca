/*
 * Plays through what people can do with tools, mechs, workplaces and limited uses. A small island
 * is compiled anew for each test, its records are fetched by id, changed through PersonExtension
 * and then read back, often as one line from Describe. That line shows the energy and then each
 * skill as current and maximum, with the help of what is carried already added.
 */
#include "content/records/Equipment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Bird.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "rules/helpers/PersonExtension.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using namespace Logic;

class People : public Island
{
protected:
    People()
    {
        // The differences matter: eve has neither equipment nor the forage skill, so tools and
        // labour can be refused her, while adam has both.
        Start(Compile(R"(
            <tool id='spade'><skillModifier type='build' current='2' max='2'/></tool><hat id='cap'><skillModifier type='build' current='1'/></hat>
            <person id='adam'><energy current='50' max='100'/><skill type='build' current='3' max='5'/><skill type='forage' current='1' max='1'/>
                <equipment/></person>
            <person id='eve'><energy current='50' max='100'/><skill type='build' current='4' max='6'/></person>
            <mech id='crab'><energy max='40'/></mech>
            <labor id='mill' type='resource'/><labor id='cage' type='bird'/><labor id='workshop' type='mech'/>)"));
    }

    // Looks the person up each time and does not hold on to a pointer, which matters where
    // somebody may have left the island.
    static Data::Person* Person(const char* id) { return Collection::GetObject<Data::Person>(id); }
};

TEST_F(People, CarryTools)
{
    auto* spade = Collection::GetObject<Data::Tool>("spade");
    auto* cap = Collection::GetObject<Data::Hat>("cap");
    // Equip returns what was carried before, here nothing. The spade lifts build from 3/5 to 5/7,
    // and the cap then adds 1 to the current value only. Without the spade 3 + 1 of 5 are left,
    // which shows that its help is taken back in full.
    EXPECT_EQ(PersonExtension::Equip(Person("adam"), spade), nullptr);
    EXPECT_EQ(Describe("adam"), "adam sealed 50/100 5/7 1/1");
    PersonExtension::Equip(Person("adam"), cap);
    EXPECT_EQ(Describe("adam"), "adam sealed 50/100 6/7 1/1");
    PersonExtension::Equip(Person("adam"), cap);
    EXPECT_EQ(Describe("adam"), "adam sealed 50/100 6/7 1/1") << "a hat is given once";
    // The cast says that the tool is to be put down; a bare nullptr could mean the hat as well.
    EXPECT_EQ(PersonExtension::Equip(Person("adam"), static_cast<Data::Tool*>(nullptr)), spade);
    EXPECT_EQ(Describe("adam"), "adam sealed 50/100 4/5 1/1");
    PersonExtension::Equip(Person("eve"), spade);
    EXPECT_EQ(Describe("eve"), "eve sealed 50/100 4/6") << "not allowed to";
}

TEST_F(People, AreTheCrewOfAMech)
{
    auto* crab = Collection::GetObject<Data::Mech>("crab");
    PersonExtension::EquipItem(crab, Collection::GetObject<Data::Item>("spade"));
    EXPECT_EQ(PersonExtension::FindSkill(crab, Data::SkillType::Build)->Max, 0) << "nobody is aboard";
    // Adam is named twice but counts once. Build is 3 + 4 from the crew and 2 from the spade, so
    // 9, and the 11 is the crew's 5 + 6.
    PersonExtension::Enter(crab, {Person("adam"), Person("eve"), Person("adam")});
    EXPECT_EQ(Describe("crab"), "crab open 40/40 0/0 1/1 9/11 0/0") << "what is built in helps, too";
    // Leaving empties the crew and also locks the mech, which was shown as open while it was
    // manned.
    PersonExtension::Exit(crab);
    EXPECT_EQ(crab->Lock->State, true);
    EXPECT_TRUE(crab->Crew.IsEmpty());
}

TEST_F(People, FitSomeLabour)
{
    // Bird and mech get adam's skills, so that only their kind can make the difference: a bird
    // fits the cage alone, and a mech may not work in the workshop for mechs.
    auto* bird = New<Data::Bird>();
    bird->Skills = Person("adam")->Skills;
    auto* mech = New<Data::Mech>();
    mech->Skills = bird->Skills;
    auto fits = [&](Data::Person* person)
    {
        std::string places;
        for (const char* id : {"mill", "cage", "workshop"})
            if (PersonExtension::CanLabor(person, Collection::GetObject<Data::Labor>(id))) places += std::string(" ") + id;
        return places;
    };
    EXPECT_EQ(fits(Person("adam")), " mill workshop");
    EXPECT_EQ(fits(Person("eve")), "") << "can't forage";
    EXPECT_EQ(fits(bird), " cage");
    EXPECT_EQ(fits(mech), " mill");
}

TEST_F(People, WithAFewUsesLeave)
{
    Person("eve")->Charge = New<Data::Amount>();
    // Two uses: the first leaves eve on the island, the second removes her. Adam has no charge at
    // all, and for him a use changes nothing.
    Person("eve")->Charge->Max = Person("eve")->Charge->RawCurrent = 2;
    PersonExtension::UseCharge(Person("eve"));
    PersonExtension::UseCharge(Person("adam"));
    EXPECT_NE(Person("eve"), nullptr);
    PersonExtension::UseCharge(Person("eve"));
    EXPECT_EQ(Person("eve"), nullptr);
    EXPECT_NE(Person("adam"), nullptr);
}

}
