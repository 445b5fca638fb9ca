#pragma once

#include "engine/core/Event.h"
#include "engine/input/Control.h"
#include "engine/input/Handlers.h"

#include <string>

namespace Engine
{
class Graphic;
class Label;
}

namespace ThornwakeIsland
{

// A button with two states, each with a picture and a caption of its own. A clip that plays on it, or above it, can't switch it:
// what it shows is put right again.
class ButtonToggle : public Engine::Control, public Engine::ClickHandler
{
public:
    enum class ToggleTransition : uint8_t
    {
        None, // its pictures change at once
        Fade
    };

    Engine::Event<bool> onValueChanged;
    ToggleTransition toggleTransition = ToggleTransition::Fade;
    Engine::Graphic *graphic = nullptr, *graphicOff = nullptr; // shown while it is on, and while it is off
    Engine::Label* buttonText = nullptr;

    bool isOn() const { return m_IsOn; }
    void Set(bool value, bool sendCallback = true);
    void SetText(std::string on, std::string off);

    void OnSubmit(); // as a tap does, for whoever chooses it without a pointer

    void OnCreate() override;
    void OnEnable() override { PlayEffect(true); }
    void OnPointerClick(Engine::PointerEvent& pointer) override;

private:
    void OnMovedByClip();
    void PlayEffect(bool instant);
    void ShowText();

    bool m_IsOn = false;
    std::string text, textOff;
};

}
