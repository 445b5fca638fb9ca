#include "game/DropDirection.h"

#include <cmath>
#include <numbers>

namespace ThornwakeIsland
{

using namespace Engine;
using Logic::Dial;

static float Degrees(Vec2 direction)
{
    return std::atan2(direction.Y, direction.X) * 180 / std::numbers::pi_v<float>;
}

// The way from one direction to another, at most half a turn.
static float Between(float from, float to)
{
    return std::abs(std::remainder(to - from, 360.0f));
}

Dial DropDirection(Vec2 stack, Vec2 card, Vec2 canvas, float threshold)
{
    if ((card - stack).Length() < threshold) return Dial::None;
    float side = Degrees(canvas + stack); // the higher the canvas and the stack in it, the wider the sides
    float home = Degrees(stack - card);
    if (Between(home, -90) < 90 - side) return Dial::Explore;
    if (Between(home, 0) <= side) return Dial::Forage;
    if (Between(home, 180) <= side) return Dial::Labor;
    if (Between(home, 90) < 90 - side) return Dial::Build;
    return Dial::None;
}

}
