#include "ui/device/PixelArtCamera.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/letters/Label.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

Camera& PixelArtCamera::AddTo(Node& parent, const char* name)
{
    Camera* camera = nullptr;
    parent.AddChild(name,
                    [&](Node& node)
                    {
                        camera = &node.Add<Camera>();
                        node.Add<PixelArtCamera>().camera = camera;
                    });
    return *camera;
}

void PixelArtCamera::UpdateCamera()
{
    Vec2 screen = Screen::PixelSize();
    if (int(screen.X) == cachedWidth && int(screen.Y) == cachedHeight) return;
    cachedWidth = int(screen.X);
    cachedHeight = int(screen.Y);
    ChangeCamera(screen.X, screen.Y);
}

void PixelArtCamera::ChangeCamera(float width, float height)
{
    Vec2 size = CalculateSize(width, height, minDesignWidth, minDesignHeight);
    Screen::SetDesignSize(size);
    if (camera) camera->HalfHeight = size.Y * 0.5f;
    if (view) view->SetSizeDelta(size);
}

Vec2 PixelArtCamera::CalculateSize(float width, float height, float designWidth, float designHeight)
{
    float shorter = std::min(width, height), longer = std::max(width, height);
    float scaleReal = std::max(std::min(shorter / designWidth, longer / designHeight), 1.0f);
    float scaleBase = std::floor(scaleReal);
    float border = scaleBase + 1 - 0.85f / scaleBase;
    float scale = scaleReal > border ? scaleReal : scaleBase;
    Vec2 size{Round(shorter / scale), Round(longer / scale)};
    if (debug)
        debug->SetText(fmt::format("width:{}, height:{}\nscaleBase:{}, scaleReal:{}\nborder:{}, width:{}, height:{}\n", width, height,
                                   scaleBase, scaleReal, border, size.X, size.Y));
    return size;
}

}
