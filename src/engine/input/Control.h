#pragma once

#include "engine/core/Node.h"

namespace Engine
{

// What buttons, toggles and the like share: they can be switched off, alone or with the CanvasGroup around them.
class Control : public Component
{
public:
    bool Interactable = true;

    // Its own switch, and no CanvasGroup around it says otherwise.
    bool IsInteractable() const;
};

}
