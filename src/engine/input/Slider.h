#pragma once

#include "engine/core/Event.h"
#include "engine/input/Control.h"
#include "engine/input/Handlers.h"

namespace Engine
{

// A value that is dragged from left to right across its node.
class Slider : public Control, public PressHandler, public DragHandler
{
public:
    float Min = 0, Max = 1;
    Node* Handle = nullptr; // its anchors follow the value
    Node* Fill = nullptr;   // reaches from the left end to the value
    Event<float> Changed;

    float Value() const { return value; }

    // Kept between Min and Max. Without `tell`, Changed isn't raised.
    void SetValue(float value, bool tell = true);

    void OnCreate() override { Show(); }
    void OnPointerDown(PointerEvent& pointer) override { Follow(pointer); }
    void OnPointerLost(PointerEvent&) override {}
    void OnDrag(PointerEvent& pointer) override { Follow(pointer); }

private:
    void Follow(const PointerEvent& pointer);
    void Show();
    float value = 0;
};

}
