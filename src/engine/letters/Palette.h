#pragma once

#include "engine/core/Maths.h"

#include <vector>

namespace Engine
{

// The colours that the style codes of labels count through. The game fills the table once, when it starts.
class Palette
{
public:
    static inline std::vector<Rgba> Colors; // at most 256

    // What a channel of a style code stands for. A place that the table doesn't have is the first colour.
    static Rgba Fill(float channel);

    // The same for an outline or a shadow. Place 0, and one that the table doesn't have, is see-through: there is none.
    static Rgba Effect(float channel);
};

}
