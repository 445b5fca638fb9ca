#pragma once

#include <cstdint>

namespace ThornwakeIsland
{

// The side of the screen on which a group lies, and the side of its target on which a tag sits.
enum class GroupOrientation : int32_t
{
    Top,
    Left,
    Bottom,
    Right,
    None
};

}
