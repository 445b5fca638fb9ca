#pragma once

#include "engine/core/Maths.h"

namespace Engine
{
class Canvas;
}

// How much room a banner takes, for screens that want to leave it free.
namespace ThornwakeIsland::BannerLayoutCalculator
{

float PixelToPoint(float pixels);
Engine::Vec2 CalculateAdaptiveSize(float width);                     // for a banner that is so wide; both in pixels
Engine::Vec2 GetFullScreenBannerSize();                              // for a banner as wide as the screen, in pixels
Engine::Vec2 GetCustomBannerSize(float width, float& widthInPoints); // as CalculateAdaptiveSize

// For a banner as wide as the screen, in the units of a canvas. Without a canvas, or in one that is scaled to nothing, in pixels.
Engine::Vec2 GetBannerSizeForCanvas(const Engine::Canvas* canvas);

}
