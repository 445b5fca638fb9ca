#pragma once

#include "engine/core/Node.h"

#include <string>
#include <string_view>

namespace Engine
{
class Font;
class Label;
}

namespace ThornwakeIsland
{

// Gives the label beside it the letters of the player's language, where that has a font of its own. Numbers ask for the English
// ones, and so look the same everywhere.
class FontReplace : public Engine::Component
{
public:
    // Whether that language needs letters that the game's own fonts don't have.
    static bool HasOwnFont(std::string_view languageCode);

    // The letters of that language from now on; of the player's, whichever that is, when the code is empty.
    void Replace(std::string_view languageCode);

    void OnCreate() override;

private:
    void Update();

    Engine::Label* text = nullptr;
    const Engine::Font* usual = nullptr; // as the template has it
    std::string code;
};

}
