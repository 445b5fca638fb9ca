#include "engine/input/Handlers.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"

namespace Engine
{

bool PointerEvent::HasMoved() const
{
    constexpr float DesignPixels = 5;
    return (Position - PressPosition).Length() > DesignPixels * Screen::PixelsPerUnit();
}

Vec2 PointerEvent::In(const Node& space) const
{
    Vec2 pixels = Screen::PixelSize();
    Vec2 world = PressCamera ? PressCamera->ScreenToWorld(Position) : (Position / pixels - Vec2{0.5f, 0.5f}) * Screen::DesignSize();
    return space.ToLocal(world);
}

}
