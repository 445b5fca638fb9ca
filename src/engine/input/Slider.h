#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/input/Handlers.h"

namespace Engine
{

// A value that is dragged along a line from left to right.
class Slider : public Component, public PressHandler, public DragHandler
{
public:
    float Min = 0, Max = 1;
    Node* Handle = nullptr; // its anchors show the value
    Node* Fill = nullptr;   // reaches from the left end to the value
    Event<float> Changed;

    float Value() const { return value; }
    void SetValue(float value, bool tell = true);

    void OnCreate() override;
    void OnPointerDown(PointerEvent& pointer) override;
    void OnDrag(PointerEvent& pointer) override;

private:
    void Follow(const PointerEvent& pointer);
    float value = 0;
};

}
