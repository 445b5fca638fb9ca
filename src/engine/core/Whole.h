#pragma once

#include <algorithm>
#include <cmath>
#include <limits>

namespace Engine
{

// Cut to a whole number. What is beyond them becomes the last one, which has a negative, too; what is no number is 0.
inline int ToWhole(double number)
{
    constexpr double Last = std::numeric_limits<int>::max();
    return std::isnan(number) ? 0 : int(std::clamp(number, -Last, Last));
}

}
