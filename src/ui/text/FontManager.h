#pragma once

#include "engine/core/Maths.h"

#include <string>

namespace ThornwakeIsland
{

enum class FontColorEffect : int32_t
{
    NONE,
    OUTLINE,
    SHADOW
};

// How a text is coloured: a named style, or one of its own. Swatches are places in the palette.
struct ComplexFontColor
{
    std::string style_id;
    FontColorEffect effect = FontColorEffect::NONE;
    std::string mainSwatch, effectSwatch;
};

// The swatches and styles of all texts.
namespace FontManager
{

// The code that a label takes as its Color.
Engine::Rgba GetShaderColor(const ComplexFontColor& style);

}

}
