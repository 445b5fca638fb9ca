#include "engine/core/Utf8.h"

#include <gtest/gtest.h>
#include <string>

namespace Engine
{

// Broken letters are "?".
static std::u32string LettersOf(std::string_view text)
{
    std::u32string letters;
    for (size_t at = 0; at < text.size();) letters += NextLetter(text, at).value_or('?');
    return letters;
}

TEST(Utf8, TellsLettersFromBytesThatAreNone)
{
    struct Case
    {
        const char* Text;
        std::u32string Letters;
    };
    for (const Case& c : {
             Case{"aé站🍌z", U"aé站🍌z"},
             {"\xc3(", U"?("},
             {"\xe7\xab", U"?"},
             {"\x80\xbf", U"??"},
             {"\xff!", U"?!"},
             {"\xc0\xaf", U"?"},         // a slash that takes more room than it needs
             {"\xed\xa0\x80", U"?"},     // half of a pair
             {"\xf4\x90\x80\x80", U"?"}, // beyond the last letter
         })
        EXPECT_EQ(LettersOf(c.Text), c.Letters) << c.Text;
}

}
