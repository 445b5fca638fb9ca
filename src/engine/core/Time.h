#pragma once
#include <cstdint>
namespace Engine::Time
{
inline double now = 0, delta = 0;
inline uint64_t frame = 0;
inline double Now()
{
    return now;
}
inline float Delta()
{
    return float(delta);
}
inline uint64_t Frame()
{
    return frame;
}
inline constexpr double Tolerance = 0.0001;
}
