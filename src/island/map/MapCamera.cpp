#include "island/map/MapCamera.h"

#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float maxZoom = 0.5f; // that fingers reach; the map itself also comes closer to show something

// ---- Fingers ----

void MapCamera::Follow(std::span<const Touch> fingers)
{
    size_t before = std::exchange(lastTouchCount, fingers.size());
    if (fingers.empty() && before > 0) isEasing = true;
    if (fingers.empty() || fingers.size() > 2) return;

    const Touch &first = fingers.front(), &last = fingers.back();
    bool isPinch = fingers.size() == 2, begins = before != fingers.size() || (!isPinch && first.Phase == TouchPhase::Began);
    Vec2 press = (first.Position + last.Position) / 2;
    float distance = std::max((first.Position - last.Position).Length(), 1.0f);
    if (begins)
    {
        initialPosition = Position;
        initialPress = press;
        initialScale = Scale;
        initialDistance = distance;
        cameraPos.clear();
        easeSpeed = {};
        isEasing = false;
    }

    // What was under the fingers stays there.
    Vec2 dragged = initialPosition + press - initialPress;
    if (isPinch)
    {
        Scale = Zoomed(initialScale * distance / initialDistance);
        Position = CameraBind(press - (press - dragged) * (Scale / initialScale));
    }
    else if (first.Phase == TouchPhase::Moved)
        Position = CameraBind(dragged);

    if (!isPinch && !begins) CameraPosAdd();
    Settle();
}

float MapCamera::Zoomed(float scale) const
{
    float least = std::max(ViewSize.X / MapSize.X, ViewSize.Y / MapSize.Y);
    return std::max(std::min(scale, std::max(maxZoom, initialScale)), least);
}

// A finger that rests for a moment takes the speed away again.
void MapCamera::CameraPosAdd()
{
    constexpr size_t Most = 5;
    if (cameraPos.size() == Most) cameraPos.erase(cameraPos.begin());
    cameraPos.push_back(Position);
    easeSpeed = (Position - cameraPos.front()) / float(cameraPos.size());
}

void MapCamera::LookAt(Vec2 point)
{
    Position = -point * Scale;
    Settle();
}

// ---- Bounds ----

static float Beyond(float place, float least, float most)
{
    return place < least ? place - least : place > most ? place - most : 0;
}

Vec2 MapCamera::CameraOffset(Vec2 position) const
{
    Vec2 least = Bounds.Min() * Scale, most = Bounds.Max() * Scale;
    return {Beyond(position.X, -most.X, -least.X), Beyond(position.Y, least.Y, most.Y)};
}

static float RubberDelta(float offset)
{
    return std::copysign(std::pow(std::abs(offset), 0.9f), offset);
}

Vec2 MapCamera::CameraBind(Vec2 position) const
{
    Vec2 offset = CameraOffset(position);
    return position - Vec2{RubberDelta(offset.X), RubberDelta(offset.Y)};
}

void MapCamera::Settle()
{
    Position = {std::ceil(Position.X), std::ceil(Position.Y)};
}

// ---- Without a finger ----

void MapCamera::Glide()
{
    if (!isEasing) return;
    auto step = [](float& place, float& speed, float offset)
    {
        if (offset != 0) speed = offset * -0.2f;
        place += speed;
        speed *= 0.9f;
        if (std::abs(speed) < 1) speed = 0;
    };
    Vec2 offset = CameraOffset(Position);
    step(Position.X, easeSpeed.X, offset.X);
    step(Position.Y, easeSpeed.Y, offset.Y);
    Settle();
}

Rect MapCamera::Window(Vec2 size) const
{
    Vec2 corner = (-ViewSize / 2 - Position) / Scale / MapSize, seen = size / Scale / MapSize;
    return {corner.X, corner.Y + 1, seen.X, seen.Y};
}

}
