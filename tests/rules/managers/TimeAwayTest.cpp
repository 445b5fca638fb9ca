#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/device/Clocks.h"
#include "rules/work/Hourglass.h"
#include "support/Castaways.h"

#include <cmath>

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Collection;

// Al digs a unit of ore every second.
class TimeAway : public Castaways
{
protected:
    TimeAway()
    {
        Open(Content);
        EXPECT_TRUE(Send(Who("al"), "mine"));
    }

    static int Ore() { return int(std::lround(Stock("ore"))); }
    static LaborManager& Labor() { return *LaborManager::Instance(); }
    static bool IsReported() { return !Labor().Gain()->IsCollected; }

    const std::string Content = Compile(R"(
        <resource id='ore'><amount max='9999999'/></resource><person id='person_al'><skill type='forage' current='1' max='9'/></person>
        <person id='person_bo'><skill type='forage' current='1' max='9'/></person>
        <labor id='mine'><itemModifier id='ore'/><tier slots='9'/><factor base='3600' skill='0'/></labor>
        <labor id='mine_2'><itemModifier id='ore'/><tier slots='9'/><factor base='7200' skill='0'/></labor>
        <init><unlock><one id='person_al'/><one id='mine'/></unlock></init>)");
};

TEST_F(TimeAway, IsPaidOnce)
{
    PlayFor(1);
    EXPECT_EQ(Ore(), 60);
    Restart(TimeSpan::FromMinutes(10));
    EXPECT_EQ(Ore(), 660);
    EXPECT_FALSE(IsReported());
    Restart();
    EXPECT_EQ(Ore(), 660);
    Restart(TimeSpan::FromHours(-1));
    EXPECT_EQ(Ore(), 660) << "a clock that was put back";
    Restart(TimeSpan::FromDays(365));
    Labor().OnComplete();
    EXPECT_EQ(Ore(), 660 + 8 * 3600) << "after eight hours he rests";
    PlayFor(1);
    EXPECT_EQ(Ore(), 660 + 8 * 3600 + 60) << "and then goes on";
}

// No program is told of that: the next tick just comes later.
TEST_F(TimeAway, IsPaidWhenTheMachineSleptWithTheGameOpen)
{
    PlayFor(1);
    Tick(5 * 3600);
    EXPECT_TRUE(IsReported());
    Labor().OnComplete();
    EXPECT_EQ(Ore(), 60 + 5 * 3600);
    Tick(9 * 3600);
    Labor().OnComplete();
    EXPECT_EQ(Ore(), 60 + 13 * 3600) << "whoever comes back has eight hours before him";

    PlayFor(8 * 60 - 5);
    Tick(600);
    EXPECT_EQ(Ore(), 60 + 21 * 3600) << "too short to be told of; after five minutes he rested";
}

TEST_F(TimeAway, IsReckonedWhenTheClockIsThere)
{
    std::string save = Save();
    DateTime now = Data::Hourglass::ProjectedNow();
    Quit();
    Engine::Stage stage; // its clock moves with its frames
    stage.SetUtc(now);
    Start(Content, save);
    Data::Hourglass::Invalidate();
    LaborManager* manager = nullptr;
    stage.Add("managers", [&](Engine::Node& node) { manager = &node.Add<LaborManager>(); });
    Work::InitLabor();
    Engine::RoutineHandle start = manager->Run(manager->TriggerOfflineProduction());
    stage.Step(660);
    EXPECT_TRUE(start.IsRunning() && !manager->Gain());

    Data::Hourglass::EnforceServerTime(false, Engine::Clocks::UtcNow());
    stage.Run(1);
    EXPECT_FALSE(start.IsRunning());
    EXPECT_TRUE(IsReported());
    Work::Tick();
    EXPECT_EQ(Ore(), 1) << "the tick pays for itself only";
    manager->OnComplete();
    EXPECT_EQ(Ore(), 661);
}

// Whatever happens while the player reads of the last eleven minutes.
TEST_F(TimeAway, IsPaidOnceHoweverTheReportEnds)
{
    struct Case
    {
        const char* What;
        std::function<void()> Then;
        int Ore;
    };
    auto read = [] { Labor().OnComplete(); };
    for (const Case& c :
         {
             Case{"read", read, 660},
             Case{"read twice", [&] { read(), read(); }, 660},
             Case{"played on", [&] { PlayFor(1), read(); }, 720},
             Case{"boosted", [&] { Labor().OnAd(true), read(); }, 990},
             Case{"no ad after all", [&] { Labor().OnAd(false), read(); }, 660},
             Case{"quit", [&] { Restart(); }, 660},
             Case{"boosted, played on, quit, and away", [&] { Labor().OnAd(true), PlayFor(1), Restart(TimeSpan::FromMinutes(1)); },
                  990 + 120},
             Case{"paused for five minutes", [&] { Wait(TimeSpan::FromMinutes(5)), Labor().PayTimeAway(), read(); }, 960},
             Case{"another game", [&] { Start(Content), read(); }, 0},
         })
    {
        Open(Content);
        ASSERT_TRUE(Send(Who("al"), "mine"));
        Restart(TimeSpan::FromMinutes(11));
        EXPECT_TRUE(IsReported());
        EXPECT_EQ(Ore(), 0);
        c.Then();
        EXPECT_EQ(Ore(), c.Ore) << c.What;
    }
}

TEST_F(TimeAway, StaysUnpaidInASaveThatCameBeforeIt)
{
    std::string save = Save();
    Quit();
    Wait(TimeSpan::FromMinutes(5));
    Start(Content, save);
    save = Save(); // before anybody reckoned
    Open(Content, save);
    EXPECT_EQ(Ore(), 300);
}

TEST_F(TimeAway, AddsWhatTwoWorkshopsMake)
{
    Play("<unlock><one id='mine_2'/><one id='person_bo'/></unlock>");
    Restart(TimeSpan::FromMinutes(1));
    EXPECT_EQ(Ore(), 60) << "nobody is at the second one";
    ASSERT_TRUE(Send(Who("bo"), "mine_2"));
    Restart(TimeSpan::FromMinutes(1));
    EXPECT_EQ(Ore(), 60 + 60 + 120);
}

TEST_F(TimeAway, GoesOnInAPlacesNextForm)
{
    Play("<upgrade from='mine' to='mine_2'/>");
    EXPECT_EQ(Whereabouts(), "al>mine_2 ");
    PlayFor(1);
    EXPECT_EQ(Ore(), 120);
}

TEST_F(TimeAway, CountsInLargeStocks)
{
    Collection::GetObject<Data::Labor>("mine")->BaseFactor = 17;
    for (float stock : {70'000.f, 131'072.f, 5'000'000.f})
    {
        Collection::GetObject<Data::Item>("ore")->Amount->RawCurrent = stock;
        PlayFor(60);
        EXPECT_NEAR(Stock("ore") - stock, 17, 0.6) << stock;
    }
}

}
