/*
 * Pins down the random generator: the exact sequence for a seed, the spread of its draws and the
 * limits of its ranges. Feed queues values that the next draws use up, so that the edges can be
 * tested on purpose.
 */
#include "engine/core/Random.h"

#include <gtest/gtest.h>
#include <limits>

using namespace Engine;

TEST(Random, DrawsTheSameForASeedForEver)
{
    Random random(7);
    EXPECT_EQ(random.Range(0, 1000), 389);
    EXPECT_EQ(random.Range(-5, 5), -5);
    EXPECT_FLOAT_EQ(random.Value(), 0.90076071f);

    // A draw takes one step, also between equal bounds.
    Random a(1), b(1);
    EXPECT_EQ(a.Range(3, 3), 3);
    EXPECT_EQ(a.Range(2.f, 2.f), 2);
    // Two steps, to catch up with the two ranges drawn from a.
    b.Value();
    b.Value();
    EXPECT_EQ(a.Value(), b.Value());
}

TEST(Random, KeepsToItsBounds)
{
    Random random(1);
    int seen[4]{};
    // The upper bound of an int range is left out, so four counters are enough.
    for (int i = 0; i < 4000; ++i) ++seen[random.Range(0, 4)];
    for (int count : seen) EXPECT_NEAR(count, 1000, 120);

    constexpr int Lowest = std::numeric_limits<int>::min(), Highest = std::numeric_limits<int>::max();
    random.Feed({0, 1, 0, 1, 0, 1, 0.5f, 0.5f, 2});
    EXPECT_EQ(random.Value(), 0);
    EXPECT_EQ(random.Value(), 1);
    EXPECT_EQ(random.Range(0.1f, 0.7f), 0.1f);
    EXPECT_EQ(random.Range(0.1f, 0.7f), 0.7f);
    EXPECT_EQ(random.Range(Lowest, Highest), Lowest);
    EXPECT_EQ(random.Range(Lowest, Highest), Highest - 1);
    // 0.5 * 3 = 1.5, cut down to 1.
    EXPECT_EQ(random.Range(0, 3), 1);
    EXPECT_EQ(random.Range(5, 2), 5);
    // The fed 2 lies beyond 1, yet the result stays below the bound.
    EXPECT_EQ(random.Range(0, 3), 2);
    random.Value(); // chance goes on
}
