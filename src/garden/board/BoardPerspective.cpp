#include "garden/board/BoardPerspective.h"

namespace ThornwakeIsland::Gardens::BoardPerspective
{

using namespace Engine;

// A view of 30 degrees on a box 480 high, from so far that the box fills it but for a margin; the bed leans by 20 degrees. The
// beds in the pictures of the garden are drawn that way.
static constexpr float Sharpness = 895.69f; // 480 / 2 / tan(30 / 2)
static constexpr float Distance = 1.18f * Sharpness;
static constexpr float LeanSin = 0.34202f, LeanCos = 0.93969f;

Vec2 FromPerspective(Vec2 flat)
{
    float size = Sharpness / (Distance + flat.Y * LeanSin);
    return {flat.X * size, flat.Y * LeanCos * size};
}

Vec2 ToPerspective(Vec2 seen)
{
    float y = seen.Y * Distance / (Sharpness * LeanCos - seen.Y * LeanSin);
    return {seen.X * (Distance + y * LeanSin) / Sharpness, y};
}

}
