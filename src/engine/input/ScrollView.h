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
class ScrollView : public Component, public PressHandler, public DragHandler
{
public:
    Node* Content = nullptr;
    Node* Viewport = nullptr; // null: this node
    bool Horizontal = false;
    bool Vertical = true;
    ScrollMovement Movement = ScrollMovement::Elastic;
    bool Inertia = true;

    Vec2 Velocity; // units a second; measured from drags, yours to set

    // Raised in the late frame for every change of the content's position, whoever moved it, with Normalized.
    Event<Vec2> Moved;

    // Where the viewport is on the content: (0, 0) at the lower left end, (1, 1) at the upper right one.
    Vec2 Normalized() const;
    void SetNormalized(Vec2 place);

    bool IsDragged() const { return isDragged; }

    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;
    void OnPointerDown(PointerEvent& pointer) override;
    void OnBeginDrag(PointerEvent& pointer) override;
    void OnDrag(PointerEvent& pointer) override;
    void OnEndDrag(PointerEvent& pointer) override;
    void OnPointerLost(PointerEvent& pointer) override;

private:
    const Node& Window() const { return Viewport ? *Viewport : *Object; }
    Vec2 Overshoot() const;

    bool isDragged = false;
    Vec2 grip, start, lastPlace, toldPlace;
};

}
