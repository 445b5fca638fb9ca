#include "content/records/items/Item.h"
#include "content/records/places/Build.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/device/Clocks.h"
#include "engine/input/Toggle.h"
#include "island/build/BuildCategoryView.h"
#include "island/build/BuildDialView.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/language/Gain.h"
#include "rules/work/Hourglass.h"
#include "scenes/Register.h"
#include "ui/game/Game.h"
#include "ui/views/BuildTabView.h"
#include "ui/views/GameMember.h"

#include <gmock/gmock.h>

namespace ThornwakeIsland
{

using Data::Collection;
using namespace Engine;

// The page of medicine in the real game, as soon as a server has told the time.
class PotionRefresh : public testing::Test
{
protected:
    PotionRefresh()
    {
        RegisterScenes();
        stage.Load("Loader");
        EXPECT_TRUE(stage.RunUntil([] { return Game::IsReady(); }, 10));
        for (const Data::Story* story : Collection::GetStories()) Collection::RemoveStory(story->Id); // they take the screen
        Logic::Gain::Parse("<gain><world useHeal='true'/></gain>", nullptr);
        GameMember::Find<BuildDialView>()->Refresh();
        stage.Run(1);
        GameMember::Find<BuildDialView>()->Open();
        stage.Run(2);
    }

    void ServerTellsTime()
    {
        Data::Hourglass::EnforceServerTime(true, Clocks::UtcNow());
        Game::OnGameChanged.Raise(true);
        stage.Run(0.1);
    }

    void Draw()
    {
        stage.Tap(*stage.Find("new offers"));
        stage.Run(0.6);
    }

    static float& Gems() { return Collection::GetObject<Data::Item>("resource_gem")->Amount->RawCurrent; }
    static Data::ItemAmount* Price() { return GameMember::Find<BuildDialView>()->OnePotion()->Cost[0]; }

    Stage stage;
};

TEST_F(PotionRefresh, IsFreeOnceInSixHours)
{
    EXPECT_EQ(stage.TextOf("potion refresh"), "Go online");
    EXPECT_FALSE(stage.Sees("new offers"));

    ServerTellsTime();
    EXPECT_EQ(stage.TextOf("potion refresh"), "New offers");
    const Data::ItemAmount* before = Price();
    Gems() = 24;
    Draw();
    EXPECT_NE(Price(), before);
    EXPECT_EQ(Gems(), 24);
    EXPECT_THAT(stage.TextOf("potion refresh"), testing::HasSubstr("05:59"));
    EXPECT_EQ(stage.TextOf("new offers"), "25");

    // Until then it costs gems, and those that are missing are offered.
    before = Price();
    Draw();
    EXPECT_EQ(Price(), before);
    EXPECT_TRUE(stage.Sees("missing"));
    stage.Key(Key::Back);
    stage.Run(1);
    Gems() = 30;
    Draw();
    EXPECT_NE(Price(), before);
    EXPECT_EQ(Gems(), 5);
}

TEST_F(PotionRefresh, IsSeenBeforeTheNextOne)
{
    ServerTellsTime();
    Gems() = 90;
    Draw();
    for (int taps = 0; taps < 3; ++taps)
    {
        stage.Tap(*stage.Find("new offers"));
        stage.Run(0.2);
    }
    EXPECT_EQ(Gems(), 65) << "it was tapped three times in a row";
}

// A device that showed next year once would ask for gems until then.
TEST_F(PotionRefresh, IsFreeAgainAfterAWrongDate)
{
    ServerTellsTime();
    Data::Hourglass::AddOffset(TimeSpan::FromDays(365));
    stage.Run(1);
    Draw();
    Data::Hourglass::RemoveOffset(TimeSpan::FromDays(365));
    stage.Run(1);
    EXPECT_EQ(stage.TextOf("potion refresh"), "New offers") << stage.TextOf("potion refresh") << stage.TextOf("new offers");
}

TEST_F(PotionRefresh, LeavesWhatIsPaid)
{
    ServerTellsTime();
    Data::Build* potion = GameMember::Find<BuildDialView>()->OnePotion();
    Data::ItemAmount* price = Price();
    price->RawCurrent = price->Max; // somebody has begun it, and isn't done
    potion->Amount->RawCurrent = 1;
    Draw();
    EXPECT_EQ(Price(), price) << "it would have to be paid again";

    for (Data::Build* other : Logic::BuffHelper::UnpaidHealBuilds())
        for (Data::ItemAmount* line : other->Cost) line->RawCurrent = line->Max;
    Gems() = 30;
    Draw();
    EXPECT_EQ(Gems(), 30) << "there is nothing to draw";
    EXPECT_TRUE(stage.Sees("It is all paid for. It only wants making."));
}

}
