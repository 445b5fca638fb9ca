#pragma once

#include "engine/core/Maths.h"
#include "engine/draw/driver/DrawList.h"

namespace Engine
{

// What a wide window shows left and right of the game: a pattern that goes outwards, the same on both sides, and an edge over
// it where the game begins.
class Sides
{
public:
    static inline Rgba Color{0, 0, 0, 1};                                 // under the pattern, or alone
    static inline const char *PatternName = nullptr, *EdgeName = nullptr; // of pictures that the game has; null: none

    // What to draw, for the whole window, from (-1, -1) to (1, 1). Nothing where the game fills it.
    const DrawList& Look();

private:
    void Put(const char* picture, float from, float to);

    DrawList list;
    Vec2 window, game; // for which it was put together
};

}
