#pragma once

#include <cstdint>

namespace Engine
{

// Where something stands in a larger rectangle.
enum class Align : uint8_t
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight
};

// How much of the free room is left of it (0, 0.5 or 1), and above it.
constexpr float ShareLeft(Align align)
{
    return float(int(align) % 3) / 2;
}
constexpr float ShareAbove(Align align)
{
    return float(int(align) / 3) / 2;
}

}
