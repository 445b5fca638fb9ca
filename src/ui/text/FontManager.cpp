/*
 * Keeps the table of colours and the named text styles, and turns a style into the code that
 * labels take. That code holds no red, green and blue: its first three parts are places in the
 * palette, divided by 255, for the fill, the outline and the shadow. FillPalette has to run before
 * GetShaderColor, which reads the alpha back from the palette. Both rely on the palette having the
 * same order as the table.
 */
#include "ui/text/FontManager.h"

#include "engine/letters/Palette.h"

#include <algorithm>
#include <iterator>

namespace ThornwakeIsland::FontManager
{

using Engine::Rgba;

namespace
{

// A swatch is known by its place in the table, so that can hold no more than 256 of them.
struct Swatch
{
    const char* Name;
    // Red, green and blue, eight bits each, with red on top.
    int Color;
    float Alpha = 1;
};

// The first place is what unknown names get; as an outline or a shadow it means none.
constexpr Swatch Swatches[] = {
    {"", 0x241a2e},

    {"ink", 0x241a2e},   {"plum", 0x3f2a44},   {"dusk", 0x654e66},   {"putty", 0x9a8584},  {"linen", 0xc9b7a0},   {"sail", 0xeadcbd},
    {"cream", 0xfff7e0}, {"bark", 0x4b2a36},   {"umber", 0x75433b},  {"oak", 0xa66a45},    {"tan", 0xcd9759},     {"straw", 0xe6c083},
    {"dune", 0xf2d9a2},  {"shell", 0xfbeecb},  {"russet", 0x7d3b40}, {"clay", 0xb8664d},   {"cheek", 0xe2986c},   {"peach", 0xf6c092},
    {"glow", 0xfee0b6},  {"claret", 0x7c1b34}, {"brick", 0xb23539},  {"coral", 0xde5b40},  {"apricot", 0xf59256}, {"amber", 0xb87430},
    {"honey", 0xe8a63a}, {"yellow", 0xfbd25c}, {"lemon", 0xfff2a6},  {"pine", 0x1f3a3d},   {"fern", 0x2f6045},    {"grass", 0x55893f},
    {"lime", 0x90b549},  {"sprout", 0xcfd968}, {"abyss", 0x1d3557},  {"deep", 0x215a82},   {"tide", 0x2b87a6},    {"lagoon", 0x4fb9bb},
    {"mint", 0x9fe3cd},  {"foam", 0xe6f9ec},   {"slate", 0x3a3650},  {"flint", 0x605e78},  {"rock", 0x8d8c9b},    {"ash", 0xbab8b9},
    {"chalk", 0xe2dfd3}, {"grape", 0x43245c},  {"violet", 0x7440a0}, {"orchid", 0xb163cf}, {"pink", 0xe39be4},    {"blush", 0xfbdcf3},
};

constexpr auto None = FontColorEffect::NONE, Outline = FontColorEffect::OUTLINE;

// clang-format off
const ComplexFontColor Styles[] = {
    // on light ground
    {"light",        None,    "ink",    ""},
    {"second",       None,    "claret", ""},
    {"disabled",     None,    "putty",  ""},
    {"missing",      None,    "brick",  ""}, // not enough of it
    {"full",         None,    "fern",   ""},

    // the numbers of skills, each like its bar: that of fighting is purple
    {"bar_blue",     None,    "deep",   ""},
    {"bar_green",    None,    "fern",   ""},
    {"bar_orange",   None,    "umber",  ""},
    {"bar_red",      None,    "violet", ""},

    {"dark",         None,    "cream",  ""},
    {"scenery",      Outline, "cream",  "ink"}, // on anything
    {"scenery full", Outline, "sprout", "ink"},
    {"scenery none", Outline, "apricot", "ink"}, // not enough of it
};
// clang-format on

int PlaceOf(std::string_view swatch)
{
    // A name that isn't found gives 0; ink is 1 and cream is 7.
    auto found = std::ranges::find(Swatches, swatch, &Swatch::Name);
    return found == std::end(Swatches) ? 0 : int(found - Swatches);
}

}

void FillPalette()
{
    Engine::Palette::Colors.clear();
    // Cream, 0xfff7e0, is split into 255, 247 and 224, which become 1, 0.97 and 0.88.
    for (const Swatch& swatch : Swatches)
        Engine::Palette::Colors.push_back(
            {float(swatch.Color >> 16) / 255, float(swatch.Color >> 8 & 255) / 255, float(swatch.Color & 255) / 255, swatch.Alpha});
}

Rgba GetShaderColor(const ComplexFontColor& style)
{
    auto named = std::ranges::find(Styles, style.style_id, &ComplexFontColor::style_id);
    // A known style_id wins over whatever else the argument holds. With an unknown one, the
    // argument's own swatches and effect count.
    const ComplexFontColor& shown = named == std::end(Styles) ? style : *named;
    float fill = float(PlaceOf(shown.mainSwatch)) / 255, effect = float(PlaceOf(shown.effectSwatch)) / 255;
    // Scenery gives 7/255 for cream, 1/255 for its ink outline and 0 for the shadow. The alpha is
    // brought to a whole 255th, like the other parts.
    return {fill, shown.effect == FontColorEffect::OUTLINE ? effect : 0, shown.effect == FontColorEffect::SHADOW ? effect : 0,
            Engine::Round(Engine::Palette::Fill(fill).A * 255) / 255};
}

}
