#pragma once
#include "engine/core/Maths.h"
#include <vector>

namespace Engine
{

// The colours that the style codes of labels count through. Place 0 means "none" for outlines and shadows.
class Palette
{
public:
    static inline std::vector<Rgba> Colors; // at most 256
    static Rgba At(float channel);          // what a channel of a style code stands for; the first colour when there is none
};

}
