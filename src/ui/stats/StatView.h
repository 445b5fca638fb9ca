#pragma once

#include "ui/views/BasicView.h"

#include <string_view>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland
{

// One number of a card or a handle, as a small row: an icon, a bar or a ground behind, and a text.
class StatView : public BasicView
{
public:
    // Set by the template; each may be missing.
    Engine::Image* iconImage = nullptr;
    Engine::Image* fullImage = nullptr;      // its parent is as wide as the full bar
    Engine::Image* energyDifImage = nullptr; // behind the full bar: what comes or goes
    Engine::Label* statText = nullptr;

    // What of the number is written.
    bool showCurrent = true, showMax = false, showSign = true;
    bool canAnimate = true;

    void SetFullSprite(Engine::Sprite* sprite);
    void SetIconSprite(Engine::Sprite* sprite); // in its own size; null: none

    // Lets a bar end at that share of the whole, on a whole pixel.
    virtual void SetBarProgress(Engine::Image* bar, float progress);

protected:
    float BarWidth() const; // of the whole, in whole pixels

    // Without its fraction. 52.999996, as 53 of 100 comes out of a share, is 53.
    static int Whole(float value);

    // For texts that are words at one time and a number at another: numbers look the same in all languages.
    void WriteWords(std::string_view words) { Write(words, ""); }
    void WriteNumber(std::string_view number) { Write(number, "en"); }

private:
    void Write(std::string_view text, std::string_view letters);
};

}
