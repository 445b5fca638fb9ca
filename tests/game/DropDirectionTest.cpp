#include "game/DropDirection.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using Engine::Vec2;
using Logic::Dial;

// A screen of 360 x 640 parts its directions at atan(640 / 360) = 60.6 degrees from the horizontal; a stack that lies higher
// leaves more to the sides.
TEST(DropDirection, PartsTheScreenByTheDiagonalsOfTheStack)
{
    struct Case
    {
        const char* What;
        Vec2 Stack, Way; // from the stack to the card
        Dial Expected;
    };
    for (const Case& c : {
             Case{"straight up", {0, 0}, {0, 100}, Dial::Explore},
             Case{"left", {0, 0}, {-100, 0}, Dial::Forage},
             Case{"right", {0, 0}, {100, 0}, Dial::Labor},
             Case{"down", {0, 0}, {0, -100}, Dial::Build},
             Case{"far too near", {0, 0}, {0, 49.9f}, Dial::None},
             Case{"just far enough", {0, 0}, {0, 50}, Dial::Explore},
             Case{"up and left, 60 degrees", {0, 0}, {-50, 86.6f}, Dial::Forage},
             Case{"up and left, 62 degrees", {0, 0}, {-46.9f, 88.3f}, Dial::Explore},
             Case{"down and right, 60 degrees", {0, 0}, {50, -86.6f}, Dial::Labor},
             Case{"down and right, 62 degrees", {0, 0}, {46.9f, -88.3f}, Dial::Build},
             Case{"60 degrees from a stack at the foot of the screen", {0, -200}, {-50, 86.6f}, Dial::Explore},
             Case{"48 degrees from there", {0, -200}, {-66.9f, 74.3f}, Dial::Forage},
         })
        EXPECT_EQ(DropDirection(c.Stack, c.Stack + c.Way, {360, 640}, 50), c.Expected) << c.What;
}
