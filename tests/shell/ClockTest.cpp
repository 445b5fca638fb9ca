#include "support/Playing.h"

#include "content/store/Collection.h"
#include "engine/core/Time.h"
#include "engine/device/Clocks.h"
#include "rules/work/Hourglass.h"
#include "services/outside/Outside.h"
#include "support/FaultyBackend.h"
#include "ui/game/Game.h"

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;
namespace Hourglass = Data::Hourglass;

namespace
{

class Clock : public Playing
{
protected:
    Clock() { Outside::Backend = &backend; }
    ~Clock() override { Outside::Reset(); }

    // Seconds from an island that is built to one that can be played.
    double StartAndCount()
    {
        Hourglass::Invalidate();
        stage.Load("Loader");
        EXPECT_TRUE(stage.RunUntil(&Game::IsLoaded, 3));
        double begin = Time::Now();
        EXPECT_TRUE(stage.RunUntil(&Game::IsReady, 10));
        return Time::Now() - begin;
    }

    FaultyBackend backend;
};

}

TEST_F(Clock, IsRightAtOnceWithAnAccountInAFolder)
{
    EXPECT_LE(StartAndCount(), 0.2);
    EXPECT_TRUE(Hourglass::IsEnforced());
}

TEST_F(Clock, IsTakenFromTheDeviceWhenDevelopersWantIt)
{
    backend.Failing = {"Time"};
    StartAndCount();
    ASSERT_FALSE(Hourglass::IsEnforced());
    Game::IgnoreServerTime();
    EXPECT_TRUE(Hourglass::IsEnforced());
}

TEST_F(Clock, HoldsUpNoGameThatItsServicesLetDown)
{
    struct Case
    {
        const char* What;
        std::set<std::string> Failing;
        bool IsSilent, HasNetwork;
        double Longest;
        bool IsRight;
    };
    for (const Case& c : {
             Case{"no network", {}, false, false, 0.2, false},
             Case{"nobody can log in", {"Login"}, false, true, 4.1, false},
             Case{"the server doesn't know the time", {"Time"}, false, true, 0.2, false},
             Case{"nobody answers", {}, true, true, 4.1, false},
             Case{"nothing else works", {"TitleData", "Profile", "ReadData", "Catalog", "Inventory"}, false, true, 0.2, true},
         })
    {
        FaultyBackend let;
        Outside::Backend = &let;
        let.Failing = c.Failing;
        if (c.IsSilent) let.Hold();
        stage.SetNetwork(c.HasNetwork ? Network::Local : Network::None);
        EXPECT_LE(StartAndCount(), c.Longest) << c.What;
        EXPECT_EQ(Hourglass::IsEnforced(), c.IsRight) << c.What;

        let.Failing.clear();
        let.Release();
        stage.SetNetwork(Network::Local);
        stage.Run(6);
        EXPECT_TRUE(Hourglass::IsEnforced()) << "later, after: " << c.What;
        EXPECT_TRUE(Game::IsReady()) << c.What;
        Quit();
    }
}

TEST_F(Clock, IsAskedAnewByWhoComesBack)
{
    StartAndCount();
    stage.Pause(true);
    Hourglass::EnforceServerTime(true, Clocks::UtcNow() + TimeSpan::FromDays(3)); // an answer from before
    stage.Pause(false);
    EXPECT_FALSE(Hourglass::IsChecked());
    stage.Run(0.2);
    EXPECT_LT((Hourglass::ProjectedNow() - Clocks::UtcNow()).TotalSeconds(), 1);
}

TEST_F(Clock, ComesWithWhatThePlayerHasEverPaid)
{
    struct Case
    {
        int Known, Reported, Total;
        bool IsPaying;
    };
    for (const Case& c : {Case{0, 0, 0, false}, Case{0, 499, 499, true}, Case{700, 499, 700, true}, Case{0, -5, 0, false}})
    {
        backend.PurchasesInCents = c.Reported;
        StartAndCount();
        stage.Run(0.1);
        Collection::SetTotalUSDValue(c.Known);
        Collection::SetIsPayingUser(false);
        stage.Pause(true);
        stage.Pause(false);
        stage.Run(0.2);
        EXPECT_EQ(Collection::TotalUSDValue(), c.Total);
        EXPECT_EQ(Collection::IsPayingUser(), c.IsPaying);
        Quit();
    }
}
