#include "engine/input/Button.h"

#include "engine/draw/Graphic.h"

namespace Engine
{

void Button::OnPointerClick(PointerEvent& pointer)
{
    if (pointer.Button == MouseButton::Left && IsInteractable()) Clicked.Raise();
}

void Button::OnLateFrame()
{
    constexpr Rgba Normal{}, Pressed{0.78f, 0.78f, 0.78f, 1}, Disabled{0.78f, 0.78f, 0.78f, 0.5f};
    if (Picture) Picture->Shade = !IsInteractable() ? Disabled : isPressed ? Pressed : Normal;
}

// A picture whose button is switched off looks as usual again.
void Button::OnDisable()
{
    isPressed = false;
    if (Picture) Picture->Shade = {};
}

}
