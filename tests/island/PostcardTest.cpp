#include "island/postcards/Postcard.h"
#include "engine/core/Stage.h"
#include "support/Island.h"

#include <gmock/gmock.h>
#include <set>

namespace ThornwakeIsland
{

struct Device
{
    Engine::Stage stage;
};

class PostcardsFrom : protected Device, public Island
{
protected:
    // The texts of so many cards, and whether none came twice.
    static std::set<int> Take(size_t count)
    {
        std::set<int> texts;
        for (size_t i = 0; i < count; ++i) texts.insert(Postcard::Next().Text);
        EXPECT_EQ(texts.size(), count);
        return texts;
    }
};

// Two of their writers come later, and some views have to be built.
TEST_F(PostcardsFrom, EverybodyComeOnceInARow)
{
    std::string island = "<person id='person_barnaby'/><person id='person_augusta'/><build id='build_campfire'><amount max='1'/></build>";
    for (const char* place : {"reef", "palms", "beach", "cavern", "ridge", "shallows", "meadow", "swamp"})
        island += std::string("<explore id='explore_") + place + "'><discover><amount max='1'/></discover></explore>";
    Start(Compile(island));
    std::set<int> first = Take(7);
    EXPECT_EQ(first, (std::set<int>{42900, 42902, 42903, 42905, 42906, 42907, 42910}));
    EXPECT_EQ(Take(7), first);

    stage.Restart();
    Start(Compile(island + "<init><unlock><one id='person_barnaby'/></unlock></init>"));
    EXPECT_EQ(Take(1), std::set<int>{42908}) << "the others were seen already";
}

}
