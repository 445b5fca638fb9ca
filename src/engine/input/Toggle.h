#pragma once

#include "engine/input/Button.h"

namespace Engine
{

class ToggleGroup;

// A button that stays as it was tapped: on or off.
class Toggle : public Button
{
public:
    Event<bool> Changed;
    ToggleGroup* Group = nullptr; // of which one is on

    bool IsOn() const { return isOn; }

    // Without `tell`, Changed isn't raised.
    void SetOn(bool on, bool tell = true);

    void OnPointerClick(PointerEvent& pointer) override;

private:
    bool isOn = false;
};

}
