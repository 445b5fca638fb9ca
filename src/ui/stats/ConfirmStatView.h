#pragma once

#include "ui/stats/StatView.h"

#include <string>

namespace Engine
{
class Button;
}

namespace ThornwakeIsland
{

// A button below the figures of a place.
class ConfirmStatView : public StatView
{
public:
    static constexpr const char* Template = "ConfirmStatView";

    Engine::Button* button = nullptr; // set by the template

    void SetText(std::string text, bool useNumbers); // numbers have the same letters in every language
    void SetInteractable(bool on);
    bool Interactable() const;
};

}
