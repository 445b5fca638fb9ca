#pragma once

#include "engine/core/Maths.h"

#include <cstdint>
#include <vector>

namespace Engine
{

enum class TouchPhase : uint8_t
{
    Began,
    Moved,
    Resting,
    Ended, // seen for one frame
    Lost   // the system took it away; seen for one frame
};

struct Touch
{
    int Id = 0;
    Vec2 Position; // device pixels from the bottom left
    TouchPhase Phase = TouchPhase::Began;
};

// All fingers on the screen, for pinching. A mouse is finger 0 while its left button is down, and its wheel plays two
// fingers around the pointer.
const std::vector<Touch>& Touches();

// Taps at one place, each soon after the one before.
struct TapRow
{
    static constexpr double Rest = 1; // ends it
    double Began = -Rest, Latest = -Rest;
    double Pause = 0;       // before the latest
    double Stopped = -Rest; // when a tap last did nothing but stop a list
};
TapRow& LastTaps();

namespace Input
{

// Off: only the first finger counts, until the last one is lifted.
inline bool MultiTouch = true;

// The last press was a mouse's. Nothing has to keep clear of a finger then.
inline bool ByMouse = false;

}

}
