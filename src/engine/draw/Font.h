#pragma once
#include <string_view>

namespace Engine
{

// A font as texts name it: a face, the faces that help out where it lacks a letter, and sprites that stand for single
// characters. assets/fonts/fonts.txt lists them.
class Font
{
public:
    static const Font* Get(std::string_view name); // the default font when there is none of that name; logged once
    static const Font* Default();
};

}
