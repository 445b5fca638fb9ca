#pragma once

#include "engine/core/Maths.h"

#include <cstdint>

namespace Engine
{

class Camera;
class Node;

enum class MouseButton : uint8_t
{
    Left, // a finger too
    Right,
    Middle
};

// One press and what became of it. Positions are device pixels from the bottom left: PressCamera converts them.
struct PointerEvent
{
    int Id = 0; // the finger; 0 is the mouse
    MouseButton Button = MouseButton::Left;
    Vec2 Position, Delta, PressPosition;
    Camera* PressCamera = nullptr; // that sees what was pressed
    Node* Pressed = nullptr;       // the graphic's node, maybe far below the handler's

    bool HasMoved() const; // further than a tap may

    // Position in the space of a node, as PressCamera sees it; also right where there is no camera.
    Vec2 In(const Node& space) const;
};

// A component that derives from one of these answers pointers on its node and all below it. Whoever got the press gets
// the release, wherever it happens. OnPointerLost comes instead of the release when the pressed node was hidden or the
// system took the finger away: undo, don't act.
struct PressHandler
{
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(PointerEvent&) {}
    virtual void OnPointerUp(PointerEvent&) {}
    virtual void OnPointerLost(PointerEvent&) {}
};

// Pressed and released over the same node, and nobody else dragged it away.
struct ClickHandler
{
    virtual ~ClickHandler() = default;
    virtual void OnPointerClick(PointerEvent&) {}
};

// Begins after 5 design pixels and hears every movement until the release.
struct DragHandler
{
    virtual ~DragHandler() = default;
    virtual bool OnlyStops() const { return false; } // a press now is meant for it, and for nothing in it
    virtual void OnGrab(PointerEvent&) {}            // pressed, on whatever: a drag may follow
    virtual void OnBeginDrag(PointerEvent&) {}
    virtual void OnDrag(PointerEvent&) {}
    virtual void OnEndDrag(PointerEvent&) {}
    virtual void OnPointerLost(PointerEvent&) {}
};

// The wheel, turned over the node; `turns` is above 0 when it goes away from the player.
struct WheelHandler
{
    virtual ~WheelHandler() = default;
    virtual void OnWheel(PointerEvent&, float turns) = 0;
};

}
