/*
 * Runs selector texts through Filter::Parse and checks which objects come back, in what order and
 * how often. The fixture starts a small game in which some objects are unlocked and one person is
 * assigned to a place. Each table row then feeds its random draws, parses its text with an
 * optional origin object, and compares the joined ids. Two further tests cover a story as origin
 * and text that is not well formed.
 */
#include "rules/language/Filter.h"

#include "content/reading/Xml.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/work/Work.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Logic::Filter;

class Selectors : public Island
{
protected:
    Selectors()
    {
        // Only adam, eve and beach are unlocked. Kim and hut stay locked, which is what separates
        // the known rows from the unknown ones.
        Start(Compile("<person id='adam'/><person id='eve'/><person id='kim'/><explore id='beach'/><build id='hut'/>"
                      "<init><unlock><one id='adam'/><one id='eve'/><one id='beach'/></unlock></init>"));
        // Eve is added to the beach so that a group asked for at the beach has somebody in it.
        Logic::Work::Add(Collection::GetObject<Data::Location>("beach"), Collection::GetObject<Data::Person>("eve"));
    }
};

struct SelectorCase
{
    const char* Text;
    const char* Picked;
    const char* Origin = "";
    std::vector<float> Draws = {0, 0, 0}; // 0 draws the first that is left, 1 the last
};

TEST_F(Selectors, PickObjects)
{
    // With num='2' and draws 1 and 0, the first draw takes the last of adam, eve, kim, and the
    // second takes the first of the two left, giving "kim adam". A not removes only what was
    // picked before it, so adam stays when he is named after it.
    for (const SelectorCase& c : {
             SelectorCase{"", ""},
             SelectorCase{"<one id='adam'/><one id='ghost'/><one/><one id='adam'/>", "adam adam"},
             SelectorCase{"<all id='person'/>", "adam eve kim"},
             SelectorCase{"<all id='person'/>", "kim eve adam", "", {1, 1, 1}},
             SelectorCase{"<all id='person' num='2'/>", "kim adam", "", {1, 0}},
             SelectorCase{"<all id='person' num='0'/>", ""},
             SelectorCase{"<all id='person' num='-1'/>", ""},
             SelectorCase{"<all id='person' num='many'/>", "adam eve kim"},
             SelectorCase{"<all id='ghosts'/>", ""},
             SelectorCase{"<one id='adam'/><all id='person' num='1'/>", "adam"},
             SelectorCase{"<all id='person'/><not id='eve'/><not id='hut'/>", "adam kim"},
             SelectorCase{"<not id='adam'/><one id='adam'/>", "adam"},
             SelectorCase{"<known id='person'/>", "adam eve"},
             SelectorCase{"<unknown id='person'/>", "kim"},
             SelectorCase{"<one id='hut'/><known id='explore'/>", "beach"},
             SelectorCase{"<known id='person' num='1'/>", "", "", {1}},
             SelectorCase{"<wrapper><deep><one id='adam'/></deep></wrapper>", "adam"},
             SelectorCase{"<group/>", ""},
             SelectorCase{"<group/>", "eve", "beach"},
             SelectorCase{"<group/>", "", "hut"},
             SelectorCase{"<group num='1'/>", "kim", "kim"},
         })
    {
        Engine::Random::Shared().Feed(c.Draws);
        std::string picked;
        // The ids are joined in the order returned, so a wrong order or an unexpected duplicate
        // fails the comparison too.
        for (Data::Base* object : Filter::Parse("<unlock>" + std::string(c.Text) + "</unlock>", Collection::GetObject(c.Origin)))
            picked += (picked.empty() ? "" : " ") + object->Id.Value();
        EXPECT_EQ(picked, c.Picked) << c.Text << " at " << c.Origin;
    }
}

TEST_F(Selectors, PickThePeopleOfAStoryOnce)
{
    auto* kim = Collection::GetObject<Data::Person>("kim");
    auto* story = New<Data::Story>();
    // The same person stands in the list twice, but the group must name her once.
    story->People = {kim, kim};
    EXPECT_EQ(Filter::Parse("<group/>", story), (std::vector<Data::Base*>{kim}));
}

TEST_F(Selectors, RefuseATextThatIsNotWellFormed)
{
    EXPECT_THROW(Filter::Parse("<one id='adam'>", nullptr), Data::XmlError);
    EXPECT_THROW(Filter::Parse("", nullptr), Data::XmlError);
}

}
