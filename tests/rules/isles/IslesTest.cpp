/*
 * Checks the time and payment rules of two island events against fixed moments, never the real
 * clock. A visit's state follows from its start, its settings and the moment asked about. The
 * temple pays stage by stage until nothing is left, and its pools grow corals up to a cap.
 */
#include "rules/isles/DamselVisit.h"
#include "rules/isles/TempleQuest.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace Engine;
using namespace ThornwakeIsland::Logic;

TEST(DamselVisit, OpensForFiveDaysOfSeven)
{
    using enum DamselStateType;
    DamselData visit;
    visit.startTime = 1'800'000'000;
    const DateTime start = StartOf(visit);
    struct Case
    {
        double Days;
        DamselStateType State;
    };
    // The edges belong to Waiting: exactly 0 and exactly 5 days are not Active, and day 7 itself
    // is not yet Reset.
    for (const Case& each :
         {Case{-1, Waiting}, {0, Waiting}, {0.1, Active}, {4.9, Active}, {5, Waiting}, {7, Waiting}, {7.1, Reset}, {99, Reset}})
    {
        const DateTime now = start + TimeSpan::FromDays(each.Days);
        EXPECT_EQ(CalculateState(visit, {}, now, true), each.State) << "after " << each.Days << " days";
        EXPECT_EQ(CalculateState(visit, {}, now, false), None) << "nobody knows the time";
        DamselSettings broken; // from outside
        // A zero delay and a negative duration must lead to the same states as the default
        // settings.
        broken.Visit._delay = 0;
        broken.Visit._duration = -5;
        EXPECT_EQ(CalculateState(visit, broken, now, true), each.State) << "after " << each.Days << " days, with broken settings";
    }
    // Completion outranks time, for without it 9 days would give Reset.
    visit.isCompleted = true;
    EXPECT_EQ(CalculateState(visit, {}, start + TimeSpan::FromDays(9), true), Finished);
}

TEST(TempleQuest, PaysForFiveHeapsADay)
{
    TempleData temple;
    int corals = 0, gems = 0;
    // Next returns null once the payments are used up, which ends the loop with currentStage at 4.
    for (; const TempleData::Payment* next = temple.Next(); ++temple.currentStage)
    {
        corals += next->Corals;
        gems += next->Gems;
    }
    EXPECT_EQ(temple.ToString(), "Stage: 4, initiated: False, completed: False");
    EXPECT_EQ(corals, 3600);
    EXPECT_EQ(gems, 21);

    const DateTime midnight = *DateTime::Of(2026, 12, 24);
    // The day turns at 00:05, so 23:50 waits 15 minutes, 00:03 waits 2, and 00:05 itself a whole
    // day.
    for (auto [minutes, wait] : {std::pair{-10, 15}, {3, 2}, {5, 24 * 60}})
    {
        DateTime now = midnight + TimeSpan::FromMinutes(minutes);
        EXPECT_EQ((NextTempleDay(now) - now).TotalMinutes(), wait) << minutes << " minutes after midnight";
    }
}

TEST(TempleQuest, CoralsGrowInThePoolsThatAreKnown)
{
    TempleData temple;
    // Each unlocked pool sets one bit, so 0 and 2 give 1 + 4 = 5. The repeat, the empty text and
    // the last string add nothing.
    for (const char* words : {"0_2", "0_2", "", "7_x_-1"}) temple.UnlockProductions(words);
    EXPECT_EQ(temple.productionsUnlocked, 5);

    const TempleRewardSettings& first = TemplePools[0];
    EXPECT_EQ(first.AmountAfter(TimeSpan::FromSeconds(450)), 15) << "rounded up, a hair more would be another coral";
    EXPECT_EQ(first.AmountAfter(TimeSpan::FromHours(99)), 30);
    EXPECT_EQ(first.AmountAfter(TimeSpan::FromHours(-1)), 0) << "the clock was set back";
    EXPECT_EQ(std::ceil(first.AmountAfter(TimeSpan::FromSeconds(1))), 1);
}
