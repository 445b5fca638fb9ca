#pragma once

#include "engine/letters/Marks.h"

#include <cstdint>
#include <span>

namespace Engine
{

class Letters;
struct Sprite;

// A text cut into lines: where each letter and sprite stands. Measures are design pixels, and lines keep to whole ones.
class Paragraph
{
public:
    static constexpr float Smallest = 8; // design pixels that everybody can read

    struct Item // a letter, a sprite or a gap
    {
        Letters* From = nullptr;
        Sprite* Picture = nullptr;
        uint32_t Glyph = 0;
        uint32_t Style = 0;         // which of Styles()
        float Width = 0;            // to the next one
        float X = 0, Y = 0;         // off its place on the line
        float Above = 0, Below = 0; // the room it needs on either side of the line on which it stands
        bool IsBlank = false, EndsLine = false;
        bool MayBegin = false; // a new line may begin with it
        bool IsFixed = false;  // not even a word that is too long breaks here
    };
    struct Line
    {
        size_t First, End; // of the items
        float Width;       // without the blanks at its end
        float Above, Below;
    };

    // Reads a text. Sizes that its marks give become smaller by `shrunkBy`, but never too small to be read.
    void Set(std::string_view text, const Font* font, float size, float shrunkBy = 0);
    void Break(float room); // lines are at most that wide, where the words allow it

    std::span<const Item> Items() const { return items; }
    std::span<const Line> Lines() const { return lines; }
    std::span<const MarkStyle> Styles() const { return styles; } // with nothing left open but colours
    float Width() const;                                         // of the widest line
    float Height() const;
    bool CutsWords() const { return cutsWords; }

private:
    void AddLetters(std::string_view text);
    void AddRun(Letters* from);
    void AddSprite(Sprite* sprite, float zoom, bool isCentred);
    Item& Add(char32_t letter);
    void KeepEndTogether();

    std::vector<MarkStyle> styles;
    std::vector<Item> items;
    std::vector<Line> lines;
    std::vector<char32_t> run; // letters of one face that are not placed yet
    char32_t last = 0;
    bool isInName = false;     // the last letter is the first of a family name: "伊内丝·卡洛韦" breaks after its point
    size_t afterIdeograph = 0; // the item before which the text could break last, if an ideograph stands there
    bool cutsWords = false;
};

}
