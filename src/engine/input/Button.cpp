#include "engine/input/Button.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"

namespace Engine
{

bool Button::IsInteractable() const
{
    if (!Interactable || !Enabled()) return false;
    for (Node* node = Object; node; node = node->Parent())
        if (auto* group = node->Get<CanvasGroup>(); group && !group->Interactable) return false;
    return true;
}

void Button::OnPointerDown(PointerEvent&)
{
    isPressed = true;
}

void Button::OnPointerUp(PointerEvent&)
{
    isPressed = false;
}

void Button::OnPointerLost(PointerEvent&)
{
    isPressed = false;
}

void Button::OnPointerClick(PointerEvent&)
{
    if (IsInteractable()) Clicked.Raise();
}

void Button::OnLateFrame() {}

}
