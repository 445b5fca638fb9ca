#pragma once

#include "engine/core/Maths.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{

class Font;

// What the marks round a piece of text ask for. What they leave open, the label decides.
struct MarkStyle
{
    const Font* Face = nullptr;
    float Size = 0; // 0: the label's
    std::optional<Rgba> Color;
    float Lift = 0;   // design pixels above the line
    float Margin = 0; // room left and right of the lines
    bool Bold = false, Italic = false, NoBreak = false;
};

// A text cut up at its marks: <b> <i> <nobr> <size=10> <color=#7C1B34FF> (also <#7C1B34>) <font="title_10"> <space=3>
// <voffset=-1> <margin=20> <sprite name="x">, with or without quotes. Each kind closes for itself, in any order. Round a
// sprite, <b> centres it on the line and <i> keeps its own pixel size. Anything else is shown as written.
class Marks
{
public:
    struct Piece
    {
        std::string_view Letters; // of the text that was read
        std::string_view Sprite;  // or the name of a sprite
        float Space = 0;          // or an empty room this wide
        MarkStyle Style;
    };

    static std::vector<Piece> Read(std::string_view text);
    static std::string Plain(std::string_view text); // without marks

    // What somebody wrote, to be shown letter by letter, whatever it looks like.
    static std::string Escape(std::string_view text);
};

// Reads "#7C1B34" or "#7C1B34FF". For anything else it answers false, and leaves the colour alone.
bool ReadColor(std::string_view word, Rgba& color);

}
