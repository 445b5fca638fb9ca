#include "services/banners/BannerLayoutCalculator.h"

#include "engine/draw/Screen.h"
#include "services/outside/Outside.h"

namespace ThornwakeIsland::BannerLayoutCalculator
{

using namespace Engine;

float PixelToPoint(float pixels)
{
    return pixels / Outside::Banners->Density();
}

Vec2 CalculateAdaptiveSize(float width)
{
    return {width, Outside::Banners->Density() * Outside::Banners->AdaptiveHeight(PixelToPoint(width))};
}

Vec2 GetFullScreenBannerSize()
{
    return CalculateAdaptiveSize(Screen::PixelSize().X);
}

Vec2 GetCustomBannerSize(float width, float& widthInPoints)
{
    widthInPoints = PixelToPoint(width);
    return CalculateAdaptiveSize(width);
}

Vec2 GetBannerSizeForCanvas()
{
    return GetFullScreenBannerSize() / (Screen::PixelSize().X / Screen::DesignSize().X);
}

}
