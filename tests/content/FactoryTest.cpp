/*
 * Feeds short pieces of XML to the factory and checks the records that come out: amounts, wants,
 * modifiers, sites, defaults and the words of an error. Make parses, creates and casts in one
 * call, and Written turns an amount into a line of text, so that a table can hold an element
 * beside its expected result. Errors of the factory are thrown as ContentError, which the last
 * test catches. The fixture runs Installation::Init on both sides of each test.
 */
#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/Equipment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/installation/Installation.h"

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <pugixml.hpp>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Data;

namespace
{

// The object that an element makes; it must be a T.
template<class T = Base> T* Make(const std::string& xml)
{
    // The document ends with this call while the object is used afterwards, so a record must not
    // hold on to the nodes it was made from.
    pugi::xml_document document = Factory::CreateXmlDocument(xml);
    T* object = As<T>(Factory::Create(document.first_child()));
    EXPECT_TRUE(object) << xml;
    // EXPECT_TRUE does not stop a test, so a fresh T stands in for the missing object and the
    // caller can follow its fields without meeting a null.
    return object ? object : New<T>();
}

// Null has a word of its own, which tells a record without an amount ("none") from one whose
// amount is zero ("0 to 0, now 0").
std::string Written(const Amount* amount)
{
    if (!amount) return "none";
    return fmt::format("{} to {}, now {}{}", amount->Min, amount->Max, amount->RawCurrent, amount->Unlimited ? ", unlimited" : "");
}

class FactoryTest : public testing::Test
{
protected:
    FactoryTest() { Installation::Init(); }
    ~FactoryTest() override { Installation::Init(); }
};

}

struct ElementCase
{
    const char* Element;
    std::string Expected;
};

TEST_F(FactoryTest, ReadsAmounts)
{
    for (const ElementCase& c : {
             // A current value above the maximum lifts the maximum: max 3 with current 5 gives 0
             // to 5, and the minimum of 2 is gone. A maximum too big for an int ends at
             // 2147483600, words and empty values count as 0, and the later of two amounts
             // replaces the earlier.
             ElementCase{"<amount min='2' max='9'/>", "2 to 9, now 0"},
             ElementCase{"<amount min='2' max='3' current='5'/>", "0 to 5, now 5"},
             ElementCase{"<amount max='3e10'/>", "0 to 2147483600, now 0"},
             ElementCase{"<amount max='lots' current=''/>", "0 to 0, now 0"},
             ElementCase{"", "none"},
             ElementCase{"<crate><amount max='4'/></crate>", "0 to 4, now 0"}, // an unknown element is entered
             ElementCase{"<amount max='1'/><amount max='2'/>", "0 to 2, now 0"},
         })
        EXPECT_EQ(Written(Make<Resource>("<resource>" + std::string(c.Element) + "</resource>")->Amount), c.Expected) << c.Element;

    Person* person = Make<Person>("<person><skill type='fight' max='3' current='5'/><energy max='3' current='5'/></person>");
    EXPECT_EQ(Written(person->Skills.First()), "0 to 3, now 5"); // a skill may pass its maximum
    // The same attributes as the skill above, but energy follows the rule of resources, so the
    // maximum of 3 rises to 5.
    EXPECT_EQ(Written(person->Energy), "0 to 5, now 5");
}

TEST_F(FactoryTest, ReadsHowOftenAWantFires)
{
    for (const ElementCase& c : {
             // A count says whether a want fires, not how many times: 3 gives the same amount as
             // no count at all. A word that is no number counts as 0, except "infinite", which
             // sets Unlimited and leaves the numbers at 0.
             ElementCase{"<want/>", "0 to 1, now 1"},
             ElementCase{"<want count='3'/>", "0 to 1, now 1"},
             ElementCase{"<want count='0'/>", "0 to 0, now 0"},
             ElementCase{"<want count='often'/>", "0 to 0, now 0"},
             ElementCase{"<want count='infinite'/>", "0 to 0, now 0, unlimited"},
         })
        EXPECT_EQ(Written(Make<Want>(c.Element)->Amount), c.Expected) << c.Element;
    EXPECT_EQ(Make<Want>("<want version='new'/>")->Version, 40);
    // The content is the element written out again, so blanks between elements and comments are
    // gone and single quotes have become double ones.
    EXPECT_EQ(Make<Want>("<want id='a'>\n <check> <!-- always --> </check></want>")->Content, "<want id=\"a\"><check/></want>");
}

TEST_F(FactoryTest, ReadsModifiers)
{
    for (const ElementCase& c : {
             // A name in place of a number, as in max='percentMax', goes to the target and leaves
             // the number at 0. With both percent attributes present, percentMax becomes the
             // target of the current value and percentCurrent is passed over.
             ElementCase{"<m current='+5' max='-1'/>", "max -1 current 5"},
             ElementCase{"<m max='percentMax' percentMax='0.5'/>", "max 0 of percentMax current 0"},
             ElementCase{"<m percentCurrent='0.5' percentMax='0.2'/>", "max 0 current 0 of percentMax"},
             ElementCase{"<m current='-5' percentCurrent='0.2'/>", "max 0 current -5 of percentCurrent"},
         })
    {
        pugi::xml_document document = Factory::CreateXmlDocument(c.Element);
        EnergyModifier modifier = Factory::CreateEnergyModifier(document.first_child());
        auto target = [](const Text& text) { return text.IsEmpty() ? "" : " of " + text.Value(); };
        EXPECT_EQ(fmt::format("max {}{} current {}{}", modifier.Max, target(modifier.TargetMax), modifier.Current,
                              target(modifier.TargetCurrent)),
                  c.Expected);
    }
}

TEST_F(FactoryTest, SitesTakeWorkAndPriceFromTheirFirstStage)
{
    Base* wood = Make("<resource id='wood'/>");
    // The item must be in the collection before the site is made, because the cost finds it by its
    // id. The id "gone" was not added, so that part has a null Item but still keeps its chance.
    Collection::AddObject(wood);
    Explore* site = Make<Explore>("<explore id='bay' type='hunt'><amount max='1'/><discover><amount max='6'/><duration minutes='2'/>"
                                  "<cost><itemAmount id='wood' max='9'/></cost></discover><search id='x'><parts><itemAmount id='gone' "
                                  "chance='0.5'/></parts></search></explore>");
    EXPECT_TRUE(Is<HuntExplore>(site));
    EXPECT_EQ(site->Group, "explore");
    // Both pointers lead to one amount, that of the discover stage. The site's own <amount
    // max='1'/> loses to it, hence 6 below.
    EXPECT_EQ(site->Amount, site->Discover->Amount);
    EXPECT_EQ(site->Amount->Max, 6);
    EXPECT_EQ(site->Duration->Minutes, 2);
    EXPECT_EQ(site->Cost.First()->Item, wood);
    EXPECT_TRUE(site->Search->Id.IsAbsent());
    EXPECT_EQ(site->Search->Parts.First()->Item, nullptr);
    EXPECT_EQ(site->Search->Parts.First()->Chance, 0.5f);
    // An unknown type makes a plain Explore and throws nothing, unlike the enumerations in
    // NamesTheElementThatSaysNonsense.
    EXPECT_TRUE(IsExactly<Explore>(Make<Explore>("<explore type='cave'/>")));
}

TEST_F(FactoryTest, KeepsTheDefaultsOfEachKind)
{
    Labor* workshop = Make<Labor>("<labor><tier slots='2'/><factor skill='3'/></labor>");
    EXPECT_EQ(workshop->Level, 0);
    EXPECT_EQ(workshop->Limit, 2);
    EXPECT_EQ(workshop->BaseFactor, 0);
    EXPECT_TRUE(workshop->Amount->Unlimited);

    Forage* spot = Make<Forage>("<forage><gain><itemAmount current='1'/><itemAmount current='2'/></gain></forage>");
    // The gain lists two items and the spot takes the last, so the result is 2 and not 1.
    EXPECT_EQ(spot->ItemAmount->RawCurrent, 2);

    // An empty equipment element allows hats, while a person without the element has Equipment
    // that does not. A useHat of "yes" does not count as true.
    EXPECT_TRUE(Make<Person>("<person><equipment/></person>")->Equipment->CanEquipHat);
    EXPECT_FALSE(Make<Person>("<person><equipment useHat='yes'/></person>")->Equipment->CanEquipHat);
    EXPECT_FALSE(Make<Person>("<person/>")->Equipment->CanEquipHat);
    EXPECT_EQ(Make<Mech>("<mech id='m'/>")->Group, "person");
    EXPECT_TRUE(Make<Key>("<key visible='False'/>")->Visible);
    EXPECT_FALSE(Make<Build>("<build><tier visible='True'/></build>")->Tier->Visible);
    // A text number that the language table knows wins over the words in the element: 124 shows
    // "Close". With -3 the element's own words stay.
    EXPECT_EQ(Make<Item>("<hat><descriptionInfo><title i18n='-3'>Own words</title></descriptionInfo></hat>")->DescriptionInfo->Title,
              "Own words");
    EXPECT_EQ(Make<Item>("<hat><descriptionInfo><title i18n='124'>Own words</title></descriptionInfo></hat>")->DescriptionInfo->Title,
              "Close");
}

TEST_F(FactoryTest, NamesTheElementThatSaysNonsense)
{
    for (const ElementCase& c : {
             // The message names the element, the id of the record it belongs to, the attribute
             // with its value and then the accepted names. A tier or skill without an id borrows
             // that of the element around it, and a missing attribute is shown as empty.
             ElementCase{"<build id='hut'><tier category='Roof'/></build>", "<tier> of hut: category=\"Roof\" is none of None Labor Skill"},
             ElementCase{"<person id='eve'><skill/></person>", "<skill> of eve: type=\"\" is none of None Explore"},
             ElementCase{"<shopItem id='s'/>", "<shopItem> of s: type=\"\" is none of Gem"},
         })
        try
        {
            pugi::xml_document document = Factory::CreateXmlDocument(c.Element);
            Factory::Create(document.first_child());
            ADD_FAILURE() << c.Element;
        }
        catch (const ContentError& error)
        {
            // Just the beginning is compared, so the message may go on after the listed names.
            EXPECT_EQ(std::string(error.what()).substr(0, c.Expected.size()), c.Expected);
        }
}
