/*
 * Checks the arithmetic under stocks and prices: how an amount changes within its bounds, when it
 * counts as full or empty, and how a cost is rounded. A change can move the value and both bounds
 * at once, and what was applied is returned so that a caller can tell it from what was asked. Each
 * row builds a new amount, so no case sees the result of another.
 */
#include "content/records/Amount.h"
#include "rules/helpers/BaseExtension.h"

#include <cmath>
#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using namespace ThornwakeIsland::Logic;

struct ChangeCase
{
    const char* What;
    float Min, Current, Max;
    // Holds the change of the value, then of the upper and of the lower bound; a part left out is
    // 0.
    Data::Change Change;
    float After; // the stored value
    // What was taken comes back as a positive number: asking for -100 of 60 gives 60. An unlimited
    // amount hands the change back as it was, sign included.
    Data::Change Applied;
    const char* Flags = ""; // o: overflow, u: underflow, *: unlimited
};

TEST(Amount, ChangesWithinItsBounds)
{
    // The upper bound moves before the value: with 60 of 100, {70, 20} first makes room up to 120,
    // so 60 of the 70 fit. A value outside its bounds is brought back before it is changed: 50
    // under a bound of 20 counts as 20, and taking 10 leaves 10. If the bound rises to 100 in the
    // same change, the stored 50 is within it again and stays.
    for (const ChangeCase& c : {
             ChangeCase{"takes", 0, 60, 100, {-25}, 35, {25}},
             ChangeCase{"takes no more than there is", 0, 60, 100, {-100}, 0, {60}},
             ChangeCase{"gives no more than fits", 0, 60, 100, {70}, 100, {40}},
             ChangeCase{"the bound moves first", 0, 60, 100, {70, 20}, 120, {60, 20}},
             ChangeCase{"the lower bound moves last", 0, 60, 100, {-60, 0, 10}, 0, {60, 0, 10}},
             ChangeCase{"above the bound", 0, 60, 100, {70}, 130, {70}, "o"},
             ChangeCase{"below the bound", 0, 60, 100, {-70}, -10, {70}, "u"},
             ChangeCase{"a lower bound above zero", 5, 8, 10, {-10}, 5, {8}},
             ChangeCase{"what a lowered bound left", 0, 50, 20, {-10}, 10, {10}},
             ChangeCase{"what a raised lower bound left", 10, 0, 20, {5}, 15, {5}},
             ChangeCase{"the same, and the bound is back", 0, 50, 20, {0, 80}, 50, {0, 80}},
             ChangeCase{"unlimited", 0, 60, 100, {-70, 5, 1}, 60, {-70, 5, 1}, "*"},
         })
    {
        Data::Amount amount;
        amount.Min = c.Min;
        amount.RawCurrent = c.Current;
        amount.Max = c.Max;
        std::string_view flags = c.Flags;
        amount.Overflow = flags.find('o') != flags.npos;
        amount.Underflow = flags.find('u') != flags.npos;
        amount.Unlimited = flags.find('*') != flags.npos;
        EXPECT_EQ(BaseExtension::Change(&amount, c.Change), c.Applied) << c.What;
        EXPECT_EQ(amount.RawCurrent, c.After) << c.What;
        // The change is counted even where the stored value stays as it was, as with an unlimited
        // amount.
        EXPECT_EQ(amount.Sequence, 1) << c.What;
    }
}

TEST(Amount, IsFullEmptyOrBetween)
{
    struct Case
    {
        float Min, Current, Max;
        bool Full, Empty;
        float Progress;
        bool Unlimited = false;
    };
    // Full allows for a tiny float error: 99.99999 of 100 is full, 99.999 is not. With both bounds
    // at 0 an amount is full and empty at once, and its progress must be 0 and not a division by
    // zero. An unlimited one is neither. Progress stops at 1, even for 150 of 100.
    for (const Case& c : {
             Case{0, 99.99999f, 100, true, false, 99.99999f / 100},
             Case{0, 99.999f, 100, false, false, 99.999f / 100},
             Case{0, 150, 100, true, false, 1},
             Case{10, 10, 20, false, true, 0},
             Case{0, 0, 0, true, true, 0},
             Case{0, 0, 0, false, false, 0, true},
         })
    {
        Data::Amount amount;
        amount.Min = c.Min;
        amount.RawCurrent = c.Current;
        amount.Max = c.Max;
        amount.Unlimited = c.Unlimited;
        EXPECT_EQ(BaseExtension::IsFull(&amount), c.Full) << c.Current;
        EXPECT_EQ(BaseExtension::IsEmpty(&amount), c.Empty) << c.Current;
        EXPECT_FLOAT_EQ(BaseExtension::Progress(&amount), c.Progress) << c.Current;
    }
}

TEST(Price, IsRoundedToWhatIsEasyToRead)
{
    // Below 1000 a cost is cut to whole units, from there to thousands, and from ten million to
    // ten thousands: 12345678 becomes 12340000. It goes down and not towards zero, so -1234.5
    // becomes -2000.
    for (auto [cost, shown] : std::initializer_list<std::pair<float, float>>{{999.7f, 999},
                                                                             {1000, 1000},
                                                                             {1234, 1000},
                                                                             {98765, 98000},
                                                                             {1234567, 1234000},
                                                                             {10000001, 10000000},
                                                                             {12345678, 12340000},
                                                                             {-567.8f, -568},
                                                                             {-1234.5f, -2000}})
        EXPECT_EQ(BaseExtension::RecalculateCost(cost), shown) << cost;
}
