#include "ui/text/FontManager.h"
#include "engine/letters/Palette.h"

#include <gtest/gtest.h>

#include <cmath>

using Engine::Palette;
using Engine::Rgba;

namespace ThornwakeIsland
{

TEST(FontManager, TellsLettersTheirColorsByCode)
{
    FontManager::FillPalette();
    const ComplexFontColor style{.effect = FontColorEffect::SHADOW, .mainSwatch = "plum", .effectSwatch = "cream"};
    Rgba code = FontManager::GetShaderColor(style);
    EXPECT_FLOAT_EQ(Palette::Fill(code.R).R, 0x3f / 255.0f);
    EXPECT_EQ(Palette::Effect(code.G).A, 0) << "no outline";
    EXPECT_FLOAT_EQ(Palette::Effect(code.B).B, 0xe0 / 255.0f);
    EXPECT_EQ(code.A, 1);

    Palette::Colors[size_t(std::lround(code.R * 255))].A = 0.5f;
    EXPECT_FLOAT_EQ(FontManager::GetShaderColor(style).A, 128 / 255.0f) << "the ground shines through";
    EXPECT_EQ(FontManager::GetShaderColor({"no such style"}).R, 0);
    FontManager::FillPalette();
}

}
