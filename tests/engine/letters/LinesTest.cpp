#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/letters/Font.h"
#include "engine/letters/Label.h"
#include "engine/letters/Palette.h"
#include "engine/letters/Paragraph.h"
#include <gtest/gtest.h>

using namespace Engine;

namespace
{

float WidthOf(std::string_view text)
{
    Paragraph line;
    line.Set(text, Font::Default(), 11);
    line.Break(10000);
    return line.Width();
}

// The lines of a text without marks: a letter and a blank are an item each, and so is the end of a line.
std::string Lines(const std::u32string& text, const Paragraph& paragraph)
{
    std::string lines;
    for (const auto& line : paragraph.Lines())
    {
        if (&line != paragraph.Lines().data()) lines += '|';
        for (size_t i = line.First; i < line.End; ++i)
            if (text[i] != '\n') lines += text[i] < 0x80 ? char(text[i]) : '#';
    }
    return lines;
}

}

TEST(Lines, BreakWhereAReaderWouldBreakThem)
{
    struct Case
    {
        const char* What;
        std::u32string Text;
        const char *Room, *Lines; // the room is as wide as that text
    };
    for (const Case& c : {
             Case{"at blanks, which need no room", U"one two  three", "one two", "one two  |three"},
             {"where the text says", U"one\n\ntwo\n", "one two", "one||two|"},
             {"inside a word that has no room", U"to abcdefgh", "abcde", "to |abcde|fgh"},
             {"after a hyphen, not in numbers", U"well-known 10-20", "known 10", "well-|known |10-20"},
             {"between Chinese characters", U"站着一位穿制服", "站着一位", "####|###"},
             {"not before a closing mark", U"站着一位，穿", "站着一位", "###|###"},
             {"not after an opening one", U"站着一「位穿", "站着一「", "###|###"},
             {"not before the last character", U"站着一位，穿制服。\n是", "站着一位，穿制", "######|###|#"},
             {"not after the first letter of a family name", U"伊内丝·卡洛韦", "伊内丝·卡", "####|###"},
             {"Korean between words", U"세 번째 야자수", "세 번째 야", "# ## |###"},
         })
    {
        std::string text;
        for (char32_t letter : c.Text)
            if (letter < 0x80)
                text += char(letter);
            else if (letter < 0x800)
                text += {char(0xc0 | letter >> 6), char(0x80 | (letter & 0x3f))};
            else
                for (int shift : {12, 6, 0}) text += char((shift == 12 ? 0xe0 : 0x80) | (letter >> shift & (shift == 12 ? 0xf : 0x3f)));
        Paragraph paragraph;
        paragraph.Set(text, Font::Default(), 11);
        paragraph.Break(WidthOf(c.Room));
        EXPECT_EQ(Lines(c.Text, paragraph), c.Lines) << c.What;
    }

    Paragraph price;
    price.Set("costs <nobr>60 <sprite name=icons_diamond></nobr>", Font::Default(), 11);
    price.Break(WidthOf("costs 60"));
    ASSERT_EQ(price.Lines().size(), 2u) << "a price stays with its number";
    EXPECT_EQ(price.Lines()[1].First, 6u);
}

TEST(Lines, EachLetterComesFromTheFirstFaceThatHasIt)
{
    std::vector<std::string> logged;
    Trackable owner;
    Log::Line.Add(&owner, [&](Log::Level, const std::string& line) { logged.push_back(line); });
    const Font* font = Font::Default();
    EXPECT_NE(font->Find('a').From, font->Find(U'세').From);
    EXPECT_NE(font->Find(U'세').From, font->Find(U'站').From);
    EXPECT_EQ(font->Find('a').From, font->Find(U'ж').From);
    EXPECT_TRUE(logged.empty());
    for (int i = 0; i < 2; ++i) EXPECT_EQ(font->Find(U'\U0001f995').Glyph, 0u);
    EXPECT_EQ(logged.size(), 1u);

    EXPECT_TRUE(Font::Get("counter")->SpriteFor('@'));
    EXPECT_FALSE(font->SpriteFor('$')) << "prices are written with it";
    Log::Line.RemoveAll(&owner);
}

namespace
{

struct Ink // what a label draws
{
    float Left = 1e9f, Right = -1e9f, Bottom = 1e9f, Top = -1e9f;
    size_t Letters = 0;
    std::vector<std::pair<uint32_t, uint32_t>> Colors; // fill and outline of each letter, as they come
};

Ink InkOf(Stage& stage)
{
    stage.Step();
    Ink ink;
    const DrawList& list = Drawing::Current().Shown();
    for (uint32_t i : list.Indices())
    {
        Vec2 place = list.Vertices()[i].Place * Vec2{140, 240};
        ink.Left = std::min(ink.Left, place.X);
        ink.Right = std::max(ink.Right, place.X);
        ink.Bottom = std::min(ink.Bottom, place.Y);
        ink.Top = std::max(ink.Top, place.Y);
    }
    ink.Letters = list.Indices().size() / 6;
    for (size_t i = 0; i < list.Indices().size(); i += 6)
        ink.Colors.emplace_back(list.Vertices()[list.Indices()[i]].Color, list.Vertices()[list.Indices()[i]].Added);
    return ink;
}

}

TEST(Label, KeepsWithinItsRoomWhenAsked)
{
    constexpr float Reach = 2; // of the soft edge round letters, beyond their own room
    Stage stage;
    Label* label = nullptr;
    stage.Add("page",
              [&](Node& page)
              {
                  Node& node = page.AddChild("label");
                  node.SetSize({100, 30});
                  label = &node.Add<Label>("A text that is far too long for so little room, whoever reads it");
              });
    EXPECT_LT(InkOf(stage).Bottom, -20);
    size_t all = InkOf(stage).Letters;
    for (Overflow kind : {Overflow::Cut, Overflow::Dots})
        for (bool wrap : {true, false})
        {
            label->TooLong = kind;
            label->Wrap = wrap;
            Ink ink = InkOf(stage);
            EXPECT_LT(ink.Letters, all);
            EXPECT_GT(ink.Letters, 10u);
            EXPECT_GE(ink.Left, -50 - Reach);
            EXPECT_LE(ink.Right, 50 + Reach);
            EXPECT_GE(ink.Bottom, -15 - Reach);
        }
    label->Wrap = true;
    label->TooLong = Overflow::Shrink;
    label->SetText("A text that almost fits in there");
    label->SetSize(16);
    Ink ink = InkOf(stage);
    EXPECT_EQ(ink.Letters, 26u);
    EXPECT_GE(ink.Bottom, -15 - Reach);

    label->SetText("A text that <size=14>almost fits</size> in there");
    ink = InkOf(stage);
    EXPECT_EQ(ink.Letters, 26u);
    EXPECT_GE(ink.Bottom, -15 - Reach) << "sizes in the text shrink, too";
}

TEST(Label, FitsInTheRoomThatItAsksFor)
{
    Stage stage;
    Label* label = nullptr;
    stage.Add("page", [&](Node& page) { label = &page.AddChild("label").Add<Label>("Ask it to sign."); });
    for (int size = 800; size < 1600; ++size)
    {
        label->SetSize(float(size) / 100);
        label->Object->SetSize({label->WidthWanted().Preferred, 0});
        label->Object->SetSize(label->PreferredSize());
        EXPECT_TRUE(label->Fits()) << label->Size();
    }
}

TEST(Label, ReadsItsColorAsAStyle)
{
    auto before = Palette::Colors;
    Palette::Colors = {{0, 0, 0, 1}, {1, 0, 0, 1}, {0, 1, 0, 1}};
    Stage stage;
    Label* label = nullptr;
    stage.Add("page", [&](Node& page) { label = &page.Add<Label>("a"); });
    const uint32_t red = 0xff0000ff, green = 0xff00ff00, blue = 0xffff0000;

    label->Color = {1 / 255.0f, 0, 0, 1};
    EXPECT_EQ(InkOf(stage).Colors, (decltype(Ink::Colors){{red, 0}}));
    label->Color = {1 / 255.0f, 2 / 255.0f, 0, 1};
    EXPECT_EQ(InkOf(stage).Colors[0].second & 0xffffff, green & 0xffffff) << "an outline";
    label->Color = {1 / 255.0f, 0, 2 / 255.0f, 1};
    EXPECT_EQ(InkOf(stage).Colors, (decltype(Ink::Colors){{green, 0}, {red, 0}})) << "a shadow, and the letter over it";
    label->SetText("<color=#0000FF>a</color>");
    label->Color.B = 0;
    EXPECT_EQ(InkOf(stage).Colors[0].first, blue);
    label->SetText("<color=#0000FF00>a</color>");
    EXPECT_EQ(InkOf(stage).Letters, 0u);
    label->SetText("a");
    label->PlainColor = true;
    label->Color = {0, 1, 0, 1};
    EXPECT_EQ(InkOf(stage).Colors[0].first, green);
    Palette::Colors = before;
}

TEST(Label, ShowsLettersThatNoTextOfTheGameHas)
{
    Stage stage;
    stage.Add("page", [](Node& page) { page.Add<Label>("龘靐齉龗麤灪龖厵"); });
    EXPECT_LT(InkOf(stage).Letters, 8u) << "a few in each frame";
    stage.Run(0.1);
    EXPECT_EQ(InkOf(stage).Letters, 8u);
}
