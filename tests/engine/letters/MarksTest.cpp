#include "engine/letters/Marks.h"
#include <gtest/gtest.h>

using namespace Engine;

namespace
{

// Pieces as a reader sees them: [sprite], {room}, letters, each after what holds for it.
std::string Told(std::string_view text)
{
    std::string told, before = "-";
    for (const Marks::Piece& piece : Marks::Read(text))
    {
        const MarkStyle& style = piece.Style;
        std::string holds;
        if (style.Bold) holds += 'b';
        if (style.Italic) holds += 'i';
        if (style.NoBreak) holds += 'n';
        if (style.Size) holds += 's' + std::to_string(int(style.Size));
        if (style.Lift) holds += 'v' + std::to_string(int(style.Lift));
        if (style.Margin) holds += 'm' + std::to_string(int(style.Margin));
        if (style.Color) holds += 'c' + std::to_string(int(style.Color->R * 255)) + '/' + std::to_string(int(style.Color->A * 255));
        if (holds != before) told += '|' + holds + (holds.empty() ? "" : ":");
        before = holds;
        if (!piece.Sprite.empty())
            told += '[' + std::string(piece.Sprite) + ']';
        else if (piece.Letters.empty())
            told += '{' + std::to_string(int(piece.Space)) + '}';
        else
            told += piece.Letters;
    }
    return told;
}

}

TEST(Marks, AreReadAsTheyNest)
{
    struct Case
    {
        const char *Text, *Told;
    };
    for (const Case& c : {
             Case{"plain", "|plain"},
             {"a<b>b<i>c</i></b>d", "|a|b:b|bi:c|d"},
             {"<i><b><sprite name=geS></i></b>12", "|bi:[geS]|12"}, // closed in any order
             {"<b><i><sprite name=\"icons_wood\"></i></b>", "|bi:[icons_wood]"},
             {"<nobr>60<sprite name='x'></nobr>", "|n:60[x]"},
             {"<size=10>a<size=8>b</size>c</size>d", "|s10:a|s8:b|s10:c|d"},
             {"<color=#7C1B34FF>a</color><#FF000080>b</color>c", "|c124/255:a|c255/128:b|c"},
             {"<margin=20>a</margin><voffset=-1>b</voffset><space=3>c", "|m20:a|v-1:b|{3}c"},
             {"</b></size>a", "|a"},
             {"1 < 2 > 0 <unknown> <size=big> <color=red>", "|1 < 2 > 0 <unknown> <size=big> <color=red>"},
             {"open <b", "|open <b"},
             {"", ""},
         })
        EXPECT_EQ(Told(c.Text), c.Told);
    EXPECT_EQ(Marks::Plain("<b>60</b> <sprite name=x>gems"), "60 gems");
}
