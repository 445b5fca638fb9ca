#include "engine/draw/Screen.h"

namespace Engine
{

void Screen::SetDesignSize(Vec2 size)
{
    design = size;
}

void Screen::SetWindow(Vec2 size)
{
    window = size;
    pixels = {std::min(size.X, std::floor(size.Y * 3 / 4)), size.Y};
}

Vec2 Screen::Corner()
{
    return {std::floor((window.X - pixels.X) / 2), 0};
}

}
