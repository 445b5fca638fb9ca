#pragma once

#include "engine/core/Maths.h"

// How much room a banner takes that is as wide as may be, for screens that want to leave it free.
namespace ThornwakeIsland::BannerLayoutCalculator
{

Engine::Vec2 GetFullScreenBannerSize(); // in pixels
Engine::Vec2 GetBannerSizeForCanvas();  // the same in units of the design

}
