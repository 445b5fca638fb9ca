#pragma once

#include <cstdint>

// The time of play. It moves once a frame, and stands still while the program is paused.
namespace Engine::Time
{

// Moved by the stage at the beginning of each frame.
struct Clock
{
    static constexpr double LongestFrame = 0.25; // a hitch slows the game instead of skipping it

    double Now = 0, RealNow = 0, Delta = 0;
    uint64_t Frame = 0;

    void Advance(double seconds)
    {
        Delta = seconds < LongestFrame ? seconds : LongestFrame;
        Now += Delta;
        RealNow += seconds;
        ++Frame;
    }
};
inline Clock clock;

// Seconds of play.
inline double Now()
{
    return clock.Now;
}

// This frame's share of them.
inline float Delta()
{
    return float(clock.Delta);
}

// Seconds since the program began, hitches included. It stands still while the program is paused, too.
inline double RealNow()
{
    return clock.RealNow;
}

// The number of this frame.
inline uint64_t Frame()
{
    return clock.Frame;
}

// How near two times are the same: ten steps of 0.1 s make one second.
inline constexpr double Tolerance = 0.0001;

}
