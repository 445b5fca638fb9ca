#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/input/Handlers.h"

namespace ThornwakeIsland
{

// Tells when it is pressed, let go and tapped: for things that go on as long as a finger stays on it.
class HoldButton : public Engine::Component, public Engine::PressHandler, public Engine::ClickHandler
{
public:
    Engine::Event<> onDown, onUp, onClick;

    bool IsPressed() const { return isPressed; }

    void OnPointerDown(Engine::PointerEvent&) override { Press(true); }
    void OnPointerUp(Engine::PointerEvent&) override { Press(false); }
    void OnPointerLost(Engine::PointerEvent&) override { Press(false); }
    void OnPointerClick(Engine::PointerEvent&) override { onClick.Raise(); }

private:
    void Press(bool down)
    {
        isPressed = down;
        (down ? onDown : onUp).Raise();
    }

    bool isPressed = false;
};

}
