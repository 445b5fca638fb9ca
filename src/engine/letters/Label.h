#pragma once

#include "engine/draw/Graphic.h"
#include "engine/layout/Align.h"
#include "engine/layout/Room.h"
#include "engine/letters/Paragraph.h"

#include <string>

namespace Engine
{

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
class Label : public Graphic, public ContentSize
{
public:
    Label() { CatchesInput = false; }
    explicit Label(std::string_view text) : Label() { SetText(text); }

    void SetText(std::string_view text); // nothing happens when it is the same
    const std::string& Content() const { return text; }
    std::string Plain() const { return Marks::Plain(text); } // what a player reads

    // A null font is the default one, a null material the ordinary one for texts. The size is in design pixels.
    void SetFont(const Engine::Font* font, Engine::Material* material, float size);
    const Engine::Font* Font() const { return font; }
    float Size() const { return size; }
    void SetSize(float to) { SetFont(font, Material, to); }

    // The width without any wrapping, and the height at the label's present width.
    Vec2 PreferredSize() const;
    Room WidthWanted() const override;
    Room HeightWanted(float width) const override;

    // Whether all words find room in the label's rectangle; those that may shrink, at a size that can be read.
    bool Fits() const;

    bool Wrap = true;
    Align Alignment = Align::TopLeft;
    Overflow TooLong = Overflow::Show;
    bool PlainColor = false; // Color is an ordinary colour

protected:
    void Build(Mesh& mesh) override;
    bool IsStale() override;

private:
    const Paragraph& Lines(float size, float room) const;
    const Paragraph& Fitting(Rect area) const;
    void AddLines(Mesh& mesh, const Paragraph& lines, Rect area, bool asShadow);
    void AddItems(Mesh& mesh, const Paragraph& lines, size_t first, size_t end, Vec2 at, bool asShadow);
    void AddLetter(Mesh& mesh, const Paragraph::Item& letter, const MarkStyle& style, Vec2 at, bool asShadow);

    std::string text;
    const Engine::Font* font = nullptr;
    float size = 11;

    mutable Paragraph paragraph;
    mutable float setSize = 0, setRoom = 0; // for which its lines are; size 0: it must read the text first
    bool isWaiting = false;                 // some letters come in one of the next frames
    bool builtWrap = true, builtPlain = false;
    Align builtAlignment = Align::TopLeft;
    Overflow builtTooLong = Overflow::Show;
};

}
