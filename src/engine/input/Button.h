#pragma once

#include "engine/core/Event.h"
#include "engine/input/Control.h"
#include "engine/input/Handlers.h"

namespace Engine
{

class Graphic;

// Something to tap.
class Button : public Control, public PressHandler, public ClickHandler
{
public:
    Event<> Clicked;
    Graphic* Picture = nullptr; // is darker while it is pressed and fainter while it is disabled

    void OnPointerDown(PointerEvent&) override { isPressed = true; }
    void OnPointerUp(PointerEvent&) override { isPressed = false; }
    void OnPointerLost(PointerEvent&) override { isPressed = false; }
    void OnPointerClick(PointerEvent& pointer) override;
    void OnLateFrame() override;
    void OnDisable() override;

private:
    bool isPressed = false;
};

}
