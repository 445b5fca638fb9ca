#include "services/banners/BannerLayoutCalculator.h"

#include "engine/core/Log.h"
#include "engine/core/Node.h"
#include "engine/draw/Canvas.h"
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

Vec2 GetBannerSizeForCanvas(const Canvas* canvas)
{
    const Vec2 size = GetFullScreenBannerSize();
    if (!canvas) Log::Warn("[BannerCanvasLayoutCalculator] Canvas is null. Returning raw pixel size.");
    if (!canvas) return size;
    const float unit = canvas->Object->ToWorld({1, 0}).X - canvas->Object->ToWorld({}).X;
    const float pixels = unit * Screen::PixelSize().X / Screen::DesignSize().X;
    return pixels > 0 ? size / pixels : size;
}

}
