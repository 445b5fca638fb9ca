#include "engine/input/Slider.h"

#include "engine/draw/Camera.h"

#include <algorithm>

namespace Engine
{

void Slider::SetValue(float to, bool tell)
{
    to = std::clamp(to, Min, std::max(Min, Max));
    if (to == value) return;
    value = to;
    Show();
    if (tell) Changed.Raise(value);
}

void Slider::Follow(const PointerEvent& pointer)
{
    Rect line = Object->LocalRect();
    if (IsInteractable() && line.Width > 0) SetValue(Min + (Max - Min) * (pointer.In(*Object).X - line.X) / line.Width);
}

void Slider::Show()
{
    float share = Max > Min ? (value - Min) / (Max - Min) : 0;
    if (Handle) Handle->SetAnchors({share, Handle->AnchorMin().Y}, {share, Handle->AnchorMax().Y});
    if (Fill) Fill->SetAnchors({0, Fill->AnchorMin().Y}, {share, Fill->AnchorMax().Y});
}

}
