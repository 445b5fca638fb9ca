#pragma once

#include "engine/core/Maths.h"

namespace Engine
{

// The upright part of the window in which the game is shown. Sides fill what a wide window leaves over.
class Screen
{
public:
    static Vec2 DesignSize() { return design; } // the visible world
    static Vec2 PixelSize() { return pixels; }  // the same area in device pixels
    static float PixelsPerUnit() { return pixels.Y / design.Y; }

    // Whoever decides how large the world looks calls this when PixelSize has changed.
    static void SetDesignSize(Vec2 size);

    // The window, in device pixels. Wider than 3:4, it gets sides.
    static void SetWindow(Vec2 pixels);
    static Vec2 WindowSize() { return window; }
    static Vec2 Corner(); // the lower left corner of the game in the window

private:
    static inline Vec2 design{280, 480}, pixels{280, 480}, window{280, 480};
};

}
