#include "services/banners/BannerLayoutCalculator.h"

#include "engine/draw/Screen.h"
#include "services/outside/Outside.h"

namespace ThornwakeIsland::BannerLayoutCalculator
{

using namespace Engine;

Vec2 GetFullScreenBannerSize()
{
    float width = Screen::PixelSize().X, pixelsPerPoint = Outside::Banners->Density();
    return {width, pixelsPerPoint * Outside::Banners->AdaptiveHeight(width / pixelsPerPoint)};
}

Vec2 GetBannerSizeForCanvas()
{
    return GetFullScreenBannerSize() / (Screen::PixelSize().X / Screen::DesignSize().X);
}

}
