#pragma once

#include "ui/views/BasicView.h"

#include <functional>
#include <string_view>

namespace ThornwakeIsland
{

// Gives the label beside it the letters of the player's language. Numbers keep the English ones.
class FontReplace : public Engine::Component
{
public:
    std::function<void()> callback; // after a change of the language: the owner may choose anew

    void Replace(std::string_view languageCode, bool force = false); // "en" for numbers
    void SetCanReplace(bool can);
};

}
