#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/input/Handlers.h"

#include <cstdint>

namespace Engine
{

enum class ScrollMovement : uint8_t
{
    Free,    // anywhere
    Elastic, // beyond the edge with resistance, and back
    Clamped  // not beyond the edge
};

// Moves a content that is larger than its viewport, by finger and wheel, and lets it glide.
class ScrollView : public Component, public DragHandler, public WheelHandler
{
public:
    Node* Content = nullptr;
    Node* Viewport = nullptr; // null: this node
    bool Horizontal = false;
    bool Vertical = true;
    ScrollMovement Movement = ScrollMovement::Elastic;
    float WheelStep = 40; // units for a notch

    Vec2 Velocity; // units a second; measured from drags, yours to set

    // Raised in the late frame for every change of the content's position, whoever moved it. Its value is Normalized().
    Event<Vec2> Moved;

    // True when a finger begins to move it, false when that is over.
    Event<bool> Held;

    // Where the viewport is on the content: (0, 0) at the lower left end, (1, 1) at the upper right one. A content that
    // fits is at its beginning, (0, 1).
    Vec2 Normalized() const;
    void SetNormalized(Vec2 place);

    // Glides a little towards the place where the whole row can be seen; to be called each frame. Does nothing while a finger drags.
    void Reveal(const Node& row);

    bool IsDragged() const { return isDragged; }
    void LetGo(); // ends the drag, wherever the finger is

    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;
    bool OnlyStops() const override;
    void OnGrab(PointerEvent&) override { Velocity = {}; }
    void OnBeginDrag(PointerEvent& pointer) override;
    void OnDrag(PointerEvent& pointer) override;
    void OnEndDrag(PointerEvent&) override { LetGo(); }
    void OnPointerLost(PointerEvent&) override { LetGo(); }
    void OnWheel(PointerEvent& pointer, float turns) override;

private:
    // Viewport and content along one axis, in the space of the content's parent.
    struct Span
    {
        float Low, High, ContentLow, ContentHigh, Pivot;
        bool Fits() const { return ContentHigh - ContentLow <= High - Low; }
    };

    Span Across(float Vec2::* axis) const;
    float WayBack(float Vec2::* axis) const; // to where nothing beyond the content's edge is seen
    void Glide(float Vec2::* axis);
    void Place(float Vec2::* axis, float place);

    bool isDragged = false;
    Vec2 finger, start;        // where the drag began: the finger, and the content
    Vec2 lastPlace, toldPlace; // of the content: in the frame before, and when Moved was raised
};

}
