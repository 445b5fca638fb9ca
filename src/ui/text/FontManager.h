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

// How a text is coloured: one of the named styles, or one of its own. Swatches are the colours of docs/art.md.
struct ComplexFontColor
{
    std::string style_id{};
    FontColorEffect effect = FontColorEffect::NONE;
    std::string mainSwatch{}, effectSwatch{};
};

// The swatches and styles of all texts.
namespace FontManager
{

// Hands the swatches to the engine. Once, when the program starts.
void FillPalette();

// The code that a label takes as its Color: GetShaderColor({"dark"}). An unknown colour is ink.
Engine::Rgba GetShaderColor(const ComplexFontColor& style);

}

}
