#pragma once

#include <algorithm>
#include <cmath>
#include <limits>

namespace Engine
{

// Cuts a number down to a whole one. One that is too large becomes the largest int, or its negative; what is no number becomes 0.
inline int ToWhole(double number)
{
    constexpr double Last = std::numeric_limits<int>::max();
    return std::isnan(number) ? 0 : int(std::clamp(number, -Last, Last));
}

}
