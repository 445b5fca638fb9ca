#include "engine/input/Control.h"

#include "engine/draw/Canvas.h"

namespace Engine
{

bool Control::IsInteractable() const
{
    if (!Interactable || !Enabled()) return false;
    for (const Node* node = Object; node; node = node->Parent())
        if (auto* group = node->Get<CanvasGroup>(); group && group->Enabled() && !group->Interactable) return false;
    return true;
}

}
