#pragma once

#include "engine/core/Event.h"
#include "engine/input/Control.h"
#include "engine/input/Handlers.h"

namespace Engine
{

class Graphic;
class ToggleGroup;

// A switch: a tap turns it on or off.
class Toggle : public Control, public ClickHandler
{
public:
    Event<bool> Changed;
    Graphic* Picture = nullptr;   // drawn only while it is on
    ToggleGroup* Group = nullptr; // of which one is on

    bool IsOn() const { return isOn; }

    // Without `tell` nobody hears of it.
    void SetOn(bool on, bool tell = true);

    void OnCreate() override;
    void OnPointerClick(PointerEvent& pointer) override;

private:
    bool isOn = false;
};

}
