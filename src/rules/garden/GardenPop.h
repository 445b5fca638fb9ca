#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Gardens
{

// What a note can be made of. Attributes as in tools/content/Vocabulary.cpp, "." being what stands inside.
struct NoteWord
{
    const char* Name;
    const char* Attributes;
};
extern const NoteWord NoteWords[15];

// A piece of a note in the garden: a text, a row of what grows, a button.
struct GardenPopContent
{
    std::string type; // the name of its element
    std::string value;
    std::string text;
    int i18n = -1;
    bool background = false;

    const std::string& Text() const; // in the player's language
};

// A note that opens over the garden.
struct GardenPop
{
    std::string id;
    int width = 260, height = 400; // it grows with its words
    std::string sound;
    std::vector<GardenPopContent> content;
};

// By id. Of two with the same id the first counts, and one without any is left out; the log names both.
std::map<std::string, GardenPop, std::less<>> ReadPopups(std::string_view document);

}
