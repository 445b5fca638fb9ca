#include "content/records/recipes/Story.h"
#include "engine/device/Files.h"
#include "events/YearOnTheIsland.h"

#include <fstream>

namespace ThornwakeIsland
{

// Newer content tells of the tangle where the swamp is known; so does the swamp itself.
class TangleStories : public YearOnTheIsland
{
protected:
    static int Told() { return IsTold("story_tangle_unlock") + IsTold("story_grind_unlock"); }
};

TEST_F(TangleStories, AreToldOnceToOlderGames)
{
    GoTo(2026, 6, 10);
    std::ifstream file("tests/road/version_40/lamp.pb", std::ios::binary);
    Engine::Files::WriteWhole(Engine::Files::Data() + "/island/autosave/sg_1.pb", std::string{std::istreambuf_iterator<char>(file), {}});
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    EXPECT_EQ(Told(), 1);
}

TEST_F(TangleStories, AreToldOnceWhenNewerContentComesInTheMiddle)
{
    Begin(2026, 6, 10);
    Know({"explore_meadow"});
    auto* swamp = Data::Collection::GetObject<Data::Explore>("explore_swamp");
    Logic::LocationExtension::Unlock(swamp);
    swamp->Discover->Amount->RawCurrent = swamp->Discover->Amount->Max * 0.85f;
    stage.Run(3);
    ASSERT_EQ(Told(), 1);
    Data::Collection::RemoveObject(Data::Collection::GetObject("forage_stew")); // so the next start carries the game over
    Quit();
    ASSERT_EQ(Start(), "");
    stage.Run(3);
    EXPECT_EQ(Told(), 1);
}

}
