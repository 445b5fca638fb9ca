#include "content/records/Amount.h"
#include "content/records/game/Tutorial.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "rules/language/Gain.h"
#include "rules/work/Hourglass.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;

class NewGame : public Island
{
protected:
    std::string content = Compile(R"(
        <person id='adam'><energy current='100' max='100'/></person>
        <forage id='driftwood'><amount max='8'/><gain><itemAmount id='wood' current='12'/></gain></forage>
        <init><unlock><one id='adam'/></unlock><itemModifier id='food' current='20'/></init>)");
};

TEST_F(NewGame, BeginsWithWhatTheContentGives)
{
    Start(content);
    EXPECT_EQ(Describe("adam"), "adam open 100/100");
    EXPECT_EQ(Describe("food"), "food open 20/100");
    EXPECT_EQ(Describe("driftwood"), "driftwood sealed 0/8");
    EXPECT_FALSE(Collection::GetObject("adam")->IsNew) << "nothing that a game begins with is news";
    EXPECT_EQ(Collection::GameData()->UID.Value().size(), 36u);
    EXPECT_EQ(Data::Hourglass::Start(), Collection::World()->GameStart);
    EXPECT_TRUE(Collection::Tutorial()->Enabled);

    Play("<itemModifier id='food' current='5'/>");
    EXPECT_EQ(Collection::GetObject<Data::Resource>("food")->Amount->Current(), 25);
    auto* shipped = As<Data::Resource>(Collection::CookBook()->Objects.Get("food"));
    EXPECT_EQ(shipped->Amount->Current(), 20) << "the game's objects are its own";
}

TEST_F(NewGame, ThatCannotBeginLeavesTheOldOneAlone)
{
    std::string broken = Compile("<init><itemModifier id='food' current='1'/><select><lock/></select></init>", 41);
    Start(content);
    const Data::GameData* running = Collection::GameData();
    EXPECT_THROW(Start(broken), std::exception);
    EXPECT_EQ(Collection::GameData(), running);
    EXPECT_EQ(Describe("adam"), "adam open 100/100");
    EXPECT_TRUE(Logic::Gain::IsNew) << "what opens from now on is news again";
}

}
