#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine
{

class Letters;
struct Sprite;

// A font as texts name it: a face, those that help out where it lacks a letter, and sprites that stand for single letters.
// The table assets/fonts/fonts.txt lists them all. Fonts live as long as the program.
class Font
{
public:
    static const Font* Get(std::string_view name); // the default font when there is none of that name; logged once
    static const Font* Default() { return Get("default"); }

    std::string Name;

    // The face that draws a letter. One that no face has is logged once and shows the last one's box: Glyph is 0.
    struct Found
    {
        Letters* From = nullptr;
        uint32_t Glyph = 0;
    };
    Found Find(char32_t letter) const;

    Sprite* SpriteFor(char32_t letter) const; // null for an ordinary letter

private:
    std::vector<std::string> faces;
    std::vector<std::pair<char32_t, std::string>> sprites;
    mutable std::vector<Letters*> open; // as many of the faces as were needed so far
};

}
