#include "engine/input/Toggle.h"

#include "engine/input/ToggleGroup.h"

namespace Engine
{

void Toggle::SetOn(bool on, bool tell)
{
    if (on == isOn) return;
    isOn = on;
    if (Group && on)
    {
        Ref<Toggle> before = std::exchange(Group->current, this);
        if (before) before->SetOn(false, tell);
    }
    else if (Group && Group->current == this)
        Group->current = nullptr;
    if (tell) Changed.Raise(on);
}

void Toggle::OnPointerClick(PointerEvent& pointer)
{
    if (pointer.Button == MouseButton::Left && IsInteractable() && !(Group && isOn)) SetOn(!isOn);
}

}
