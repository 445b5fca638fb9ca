#pragma once
#include "engine/draw/Graphic.h"
#include "engine/layout/Align.h"
#include <string>

namespace Engine
{

class Font;
class Material;

// What becomes of words that find no room in the label's rectangle.
enum class Overflow : uint8_t
{
    Show,  // they stand outside
    Cut,   // lines that don't fit are left out
    Dots,  // as Cut, and the last line that fits ends with "…"
    Shrink // the whole text gets smaller, a design pixel at a time, but never smaller than anybody can read
};

// A text with marks (see Marks.h) in its node's rectangle. Its Color is, as a rule, a style code: red is the place of
// the fill colour in the palette, green that of the outline, blue that of the shadow (0: none).
class Label : public Graphic
{
public:
    Label() { CatchesInput = false; }
    explicit Label(const std::string& text) : Label() { SetText(text); }

    void SetText(const std::string& text); // nothing happens when it is the same
    const std::string& Content() const { return text; }
    std::string Plain() const; // what a player reads: without marks

    // A null font is the default one, a null material the ordinary one for texts. The size is in design pixels.
    void SetFont(const Font* font, Engine::Material* material, float size);
    const Font* Face() const { return font; }
    float Size() const { return size; }
    void SetSize(float size);

    // The width without any wrapping, and the height at the label's present width.
    Vec2 PreferredSize() const;

    bool Wrap = true;
    Align Alignment = Align::TopLeft;
    Overflow TooLong = Overflow::Show;
    bool PlainColor = false; // Color is an ordinary colour

private:
    std::string text;
    const Font* font = nullptr;
    float size = 11;
};

}
