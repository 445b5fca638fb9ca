#include "events/pirates/PirateReminders.h"

#include "events/pirates/PirateManager.h"
#include "support/Reminded.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using Engine::DateTime, Engine::TimeSpan;

TEST(PirateReminders, TellWhenTheyComeNearAndLandAndLeave)
{
    const DateTime now = *DateTime::Of(2026, 12, 25, 18, 0, 0);
    PirateData data;
    auto plan = [&](PirateStateType type)
    {
        PirateState state{.Type = type, .Visit = {}, .Settings = nullptr, .Data = &data};
        state.Visit.Start = now - TimeSpan::FromHours(1);
        state.Visit.End = state.Visit.Start + TimeSpan::FromHours(48);
        state.Visit.Return = state.Visit.Start + TimeSpan::FromHours(168);
        Notifications::Agenda agenda{now, now - TimeSpan::FromHours(1)};
        RemindOfPirates(state, agenda);
        return Told(agenda.Planned, agenda.DeviceNow);
    };
    EXPECT_EQ(plan(PirateStateType::Active), "40@9720 40@10080 40@2640 ");
    EXPECT_EQ(plan(PirateStateType::Waiting), "40@9720 40@10080 40@12720 ");
    EXPECT_EQ(plan(PirateStateType::None), "");
    data.lastCompleted = 1;
    data.timestamp = 1 + 14 * 24 * 60;
    EXPECT_EQ(plan(PirateStateType::Active), "") << "nobody has played with them for two weeks";
}
