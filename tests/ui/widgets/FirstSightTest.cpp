#include "ui/widgets/FirstSight.h"

#include "engine/core/Stage.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland
{

using namespace Engine;

struct RowCase
{
    const char* What;
    double Gap;
    Vec2 Step; // from tap to tap
    bool Counts;
    bool IsStill = false; // one frame takes that long
};

// A key comes below the finger after the first of three taps. The last one hits it.
TEST(FirstSight, CountsTapsOfWhoeverHasSeenTheKey)
{
    for (const RowCase& c : {
             RowCase{"a quick row", 0.2, {}, false},
             RowCase{"a slow one", 0.9, {2, 1}, false},
             RowCase{"a finger that scatters", 0.2, {14, 6}, false},
             RowCase{"one that has waited while the game stood still", 1.5, {}, false, true},
             RowCase{"somebody who rests", 1.1, {}, true},
             RowCase{"a finger that comes from elsewhere", 0.2, {100, 0}, true},
         })
    {
        Stage stage;
        FirstSight key;
        for (int tap = 0; tap < 3; ++tap)
        {
            stage.Press(Vec2{100, 200} + c.Step * float(tap));
            stage.Release();
            if (tap == 0) key.Begin();
            if (tap < 2) c.IsStill ? stage.Step(c.Gap) : stage.Run(c.Gap);
        }
        EXPECT_EQ(key.IsSeen(), c.Counts) << c.What;
    }
}

}
