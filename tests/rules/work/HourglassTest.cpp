#include "rules/work/Hourglass.h"

#include "engine/device/Clocks.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Data;
using Engine::Network;

namespace
{
class HourglassTest : public testing::Test
{
protected:
    HourglassTest()
    {
        Engine::Clocks::SetUtcSource([this] { return device; });
        Engine::Clocks::SetNetworkSource([this] { return network; });
        Hourglass::Invalidate();
    }
    ~HourglassTest()
    {
        Hourglass::Invalidate();
        Engine::Clocks::SetUtcSource(nullptr);
        Engine::Clocks::SetNetworkSource(nullptr);
    }

    // A frame with this network. Answers whether the time was withdrawn in it.
    bool Frame(Network now)
    {
        network = now;
        Engine::Clocks::SetNetworkSource([this] { return network; }); // looked up at once
        int withdrawn = 0;
        Engine::Trackable listener;
        Hourglass::onInternetReachabiliyChange.Add(&listener, [&] { ++withdrawn; });
        Hourglass::Tick();
        EXPECT_EQ(withdrawn == 1, !Hourglass::IsChecked());
        return withdrawn > 0;
    }

    DateTime device = Hourglass::EPOCH + TimeSpan{50'000 * TimeSpan::PerSecond};
    Network network = Network::Local;
};
}

TEST_F(HourglassTest, FollowsTheServerWhateverTheDeviceSays)
{
    TimeSpan hour{3600 * TimeSpan::PerSecond};
    Hourglass::EnforceServerTime(true, device + hour);
    EXPECT_TRUE(Hourglass::IsChecked() && Hourglass::IsEnforced());
    EXPECT_EQ(Hourglass::ProjectedNow(), device + hour);
    EXPECT_EQ(Hourglass::UnprojectedNow(), device - hour);
    EXPECT_EQ(Hourglass::UnprojectDateTime(Hourglass::ProjectDateTime(device)), device);
    Hourglass::SetStart(Hourglass::ProjectedNow());
    Hourglass::AddOffset(hour);
    EXPECT_EQ(Hourglass::Duration(), hour);
    Hourglass::RemoveOffset(hour);
    EXPECT_EQ(Hourglass::ProjectedNow(), device + hour);
}

TEST_F(HourglassTest, SaysWhenItHasBeenSet)
{
    Engine::Trackable listener;
    std::vector<DateTime> set;
    Hourglass::onHourglassCheck.Add(&listener, [&] { set.push_back(Hourglass::ProjectedNow()); });
    DateTime serverTime = device + TimeSpan::FromHours(1);
    Hourglass::EnforceServerTime(true, serverTime);
    Hourglass::Invalidate();
    Hourglass::EnforceServerTime(false, device);
    EXPECT_EQ(set, std::vector({serverTime, device}));
}

TEST_F(HourglassTest, WithdrawsTheServersTimeWhenTheNetworkGoes)
{
    Hourglass::EnforceServerTime(true, device);
    EXPECT_FALSE(Frame(Network::Local));
    EXPECT_FALSE(Frame(Network::Mobile));
    EXPECT_TRUE(Frame(Network::None));
    Hourglass::Tick();
    EXPECT_EQ(Hourglass::Offset(), TimeSpan());
}

TEST_F(HourglassTest, WithdrawsTheDevicesTimeOnlyWhenTheNetworkComesBack)
{
    Hourglass::EnforceServerTime(false, device);
    EXPECT_FALSE(Frame(Network::Local)) << "there all along: nobody to log in to";
    EXPECT_FALSE(Frame(Network::None));
    EXPECT_FALSE(Frame(Network::None));
    EXPECT_TRUE(Frame(Network::Mobile));
}

TEST(Hourglass, KeepsTimesAsTexts)
{
    EXPECT_EQ(Hourglass::DateTimeToString(Hourglass::EPOCH), "0");
    EXPECT_EQ(Hourglass::DateTimeToString(Hourglass::EPOCH + TimeSpan{17'000'000'000'005'000}), "1700000000000.5");
    struct Case
    {
        const char* Text;
        int64_t Ticks; // after 1970; none for no time at all
    };
    for (const Case& c : {
             Case{"0", 0},
             Case{"1700000000000", 17'000'000'000'000'000},
             Case{" 1,5 ", 20'000},
             Case{"-2.5", -30'000},
             Case{"soon", -Hourglass::EPOCH.Ticks},
             Case{"1e300", -Hourglass::EPOCH.Ticks},
             Case{"-1e17", -Hourglass::EPOCH.Ticks},
         })
        EXPECT_EQ((Hourglass::DateTimeFromString(c.Text) - Hourglass::EPOCH).Ticks, c.Ticks) << c.Text;
}
