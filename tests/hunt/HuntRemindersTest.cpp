#include "hunt/HuntReminders.h"

#include "support/Reminded.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using Engine::DateTime, Engine::TimeSpan;

TEST(HuntReminders, TellThatOneHasBegunOrWillSoonBeOver)
{
    const DateTime now = *DateTime::Of(2026, 7, 1);
    Logic::HuntSettings settings; // six hours, and a rest of three
    Logic::HuntData data;
    data.MarkTime(settings, now, true);
    auto plan = [&]
    {
        Notifications::Agenda agenda{now, now - TimeSpan::FromHours(1)};
        RemindOfHunt(Logic::HuntState::Create(data, settings, now + TimeSpan{1}, true), agenda);
        return Told(agenda.Planned, agenda.DeviceNow);
    };
    EXPECT_EQ(plan(), "") << "nobody has hunted yet";
    data.HuntLastCompleted = now - TimeSpan::FromDays(13);
    EXPECT_EQ(plan(), "30@360 30@600 ");
    data.MarkTime(settings, now, false);
    EXPECT_EQ(plan(), "30@540 30@240 ");
    data.HuntLastCompleted = now - TimeSpan::FromDays(15);
    EXPECT_EQ(plan(), "");
}
