#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/input/Handlers.h"

namespace Engine
{

class Image;

// Something to tap.
class Button : public Component, public PressHandler, public ClickHandler
{
public:
    Event<> Clicked;
    bool Interactable = true;
    Image* Picture = nullptr; // shows the pressed and disabled look; null: none does

    // Interactable itself, and no CanvasGroup around it says otherwise.
    bool IsInteractable() const;

    void OnPointerDown(PointerEvent& pointer) override;
    void OnPointerUp(PointerEvent& pointer) override;
    void OnPointerLost(PointerEvent& pointer) override;
    void OnPointerClick(PointerEvent& pointer) override;
    void OnLateFrame() override;

private:
    bool isPressed = false;
};

}
