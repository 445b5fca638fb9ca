#pragma once

#include "engine/input/Button.h"
#include "ui/stats/StatView.h"

#include <string_view>

namespace ThornwakeIsland
{

// A button below the figures of a place.
class ConfirmStatView : public StatView
{
public:
    static constexpr const char* Template = "ConfirmStatView";

    // Set by the template.
    Engine::Button* button = nullptr;
    Engine::Sprite *FullBackground = nullptr, *DisabledBackground = nullptr;

    void SetText(std::string_view text, bool isNumber = false);
    void SetInteractable(bool on);
    bool Interactable() const { return button->Interactable; }

    void Clear() override { SetText(""); }
};

}
