#include "engine/letters/Palette.h"

#include <algorithm>

namespace Engine
{

static size_t Place(float channel)
{
    return size_t(std::clamp(std::lround(channel * 255), 0L, 255L));
}

Rgba Palette::Fill(float channel)
{
    if (Colors.empty()) return {0, 0, 0, 1};
    size_t place = Place(channel);
    return Colors[place < Colors.size() ? place : 0];
}

Rgba Palette::Effect(float channel)
{
    size_t place = Place(channel);
    return place > 0 && place < Colors.size() ? Colors[place] : Rgba{0, 0, 0, 0};
}

}
