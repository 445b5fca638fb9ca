#pragma once

#include "engine/core/Maths.h"

// How much room a banner takes that is as wide as may be, for screens that want to leave it free.
namespace ThornwakeIsland::BannerLayoutCalculator
{

float PixelToPoint(float pixels);
Engine::Vec2 CalculateAdaptiveSize(float width);                     // in pixels, as the answer
Engine::Vec2 GetFullScreenBannerSize();                              // in pixels
Engine::Vec2 GetCustomBannerSize(float width, float& widthInPoints); // the same for one that is so many pixels wide
Engine::Vec2 GetBannerSizeForCanvas();                               // the same in units of the design

}
