#include "engine/letters/Paragraph.h"

#include "engine/core/Utf8.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/letters/Font.h"
#include "engine/letters/Letters.h"

#include <algorithm>

namespace Engine
{

// In ems. Lines are centred on the height of capitals and digits: that is what looks centred, in every script.
static constexpr float LineHeight = 1.35f, CapitalHeight = 0.78f;
static constexpr float BodySize = 11; // sprites stand beside texts of this size in their own

static constexpr char32_t Ornament = 0xfffc; // what a sprite counts as, where lines break
static constexpr char32_t Broken = 0xfffd;   // shown for bytes that are no letter

static bool IsBlank(char32_t c)
{
    return c == ' ' || c == '\n' || c == 0x3000;
}

// Chinese and Japanese, where a line may end after every character. Korean puts blanks between its words.
static bool IsIdeograph(char32_t c)
{
    return (c >= 0x2e80 && c <= 0x9fff) || (c >= 0xf900 && c <= 0xfaff) || (c >= 0xff00 && c <= 0xffef) || c >= 0x20000;
}

static bool MayBreak(char32_t before, char32_t after)
{
    static constexpr std::u32string_view never = U"!),.:;?]}%·»”’…、。，．：；！？）】》」』〉〕］｝・ー々",
                                         neverAfter = U"([{«“‘（【《「『〈〔［｛";
    if (IsBlank(after)) return false;
    if (IsBlank(before) || before == 0x200b) return true;
    if (before == '-' || before == 0x2014) return after > '9' || after == Ornament;
    if (!IsIdeograph(before) && !IsIdeograph(after)) return false;
    return never.find(after) == never.npos && neverAfter.find(before) == neverAfter.npos;
}

void Paragraph::Set(std::string_view text, const Font* font, float size, float shrunkBy)
{
    styles.clear();
    items.clear();
    last = 0;
    isInName = false;
    afterIdeograph = 0;
    for (const Marks::Piece& piece : Marks::Read(text))
    {
        styles.push_back(piece.Style);
        MarkStyle& style = styles.back();
        if (!style.Face) style.Face = font ? font : Font::Default();
        style.Size = style.Size == 0 ? size : std::max(std::min(style.Size, Smallest), style.Size - shrunkBy);
        if (!piece.Letters.empty())
            AddLetters(piece.Letters);
        else if (piece.Sprite.empty())
            Add(last).Width = piece.Space;
        else if (Sprite* sprite = Sprites::Get(piece.Sprite); sprite || (sprite = Sprites::Placeholder()))
            AddSprite(sprite, style.Italic ? 1 : std::max(1.0f, std::round(style.Size / BodySize)), style.Bold);
    }
    KeepEndTogether();
}

// The last line never has a single ideograph: it would look lost there, and is often the end of a word or a name.
void Paragraph::KeepEndTogether()
{
    if (afterIdeograph > 0) items[afterIdeograph].MayBegin = false;
    afterIdeograph = 0;
}

Paragraph::Item& Paragraph::Add(char32_t letter)
{
    const MarkStyle& style = styles.back();
    float height = std::round(LineHeight * style.Size), above = std::round((height + CapitalHeight * style.Size) / 2);
    Item item;
    item.Style = uint32_t(styles.size() - 1);
    item.Above = above;
    item.Below = height - above;
    item.Y = style.Lift;
    item.IsBlank = IsBlank(letter);
    item.IsFixed = style.NoBreak && !items.empty() && styles[items.back().Style].NoBreak;
    item.MayBegin = !item.IsFixed && !items.empty() && !isInName && MayBreak(last, letter);
    if (item.MayBegin) afterIdeograph = IsIdeograph(last) ? items.size() : 0;
    isInName = last == U'·';
    last = letter;
    items.push_back(item);
    return items.back();
}

void Paragraph::AddSprite(Sprite* sprite, float zoom, bool isCentred)
{
    bool isClose = last > ' ' && last != Ornament; // a pixel of air after a number
    Item& item = Add(Ornament);
    float height = sprite->Size.Y * zoom;
    if (isCentred) item.Y += std::round((CapitalHeight * styles.back().Size - height) / 2);
    item.Picture = sprite;
    item.X = isClose ? 1 : 0;
    item.Width = sprite->Size.X * zoom + item.X;
    item.Above = std::max(item.Above, height + item.Y);
    item.Below = std::max(item.Below, -item.Y);
}

void Paragraph::AddLetters(std::string_view text)
{
    const Font& font = *styles.back().Face;
    Letters* from = nullptr;
    for (size_t at = 0; at < text.size();)
    {
        char32_t letter = NextLetter(text, at).value_or(Broken);
        if (letter == '\t') letter = ' ';
        if (letter == '\n')
        {
            AddRun(from);
            KeepEndTogether();
            Add(letter).EndsLine = true;
        }
        else if (letter == 0x200b)
        {
            AddRun(from);
            last = letter;
        }
        else if (letter < ' ' || letter == 0xfeff || letter == 0xad)
            continue; // nothing that is seen
        else if (Sprite* sprite = font.SpriteFor(letter))
        {
            AddRun(from);
            AddSprite(sprite, 1, true);
        }
        else
        {
            Font::Found found = font.Find(letter);
            if (found.From != from) AddRun(from);
            from = found.From;
            run.push_back(letter);
        }
    }
    AddRun(from);
}

void Paragraph::AddRun(Letters* from)
{
    static std::vector<Face::Place> places;
    places.clear();
    if (from && from->Shapes.IsOpen()) from->Shapes.Set(run, places);
    uint32_t before = uint32_t(-1);
    for (const Face::Place& place : places)
    {
        float size = styles.back().Size;
        char32_t letter = run[place.Letter];
        Item& item = Add(letter);
        item.From = from;
        item.Glyph = place.Glyph;
        item.Width = place.Advance * size;
        item.X = place.X * size;
        item.Y += place.Y * size;
        if (place.Letter == before) item.MayBegin = false, item.IsFixed = true; // an accent stays with its letter
        before = place.Letter;
    }
    run.clear();
}

void Paragraph::Break(float room)
{
    lines.clear();
    cutsWords = false;
    size_t next = 0;
    for (bool isOpen = !items.empty(); isOpen;)
    {
        Line line{next, next, 0, 0, 0};
        float available = room + 0.01f - (next < items.size() ? 2 * styles[items[next].Style].Margin : 0);
        float at = 0, filled = 0; // with the blanks so far, and without those at the end
        size_t wordStart = next;
        isOpen = false;
        for (size_t i = next; i < items.size() && !isOpen; ++i)
        {
            const Item& item = items[i];
            if (item.MayBegin && i > line.First)
            {
                wordStart = i;
                line.Width = filled; // as wide as it is when that word goes to the next line
            }
            at += item.Width;
            if (!item.IsBlank) filled = at;
            isOpen = item.EndsLine;
            line.End = next = i + 1;
            if (item.IsBlank || filled <= available || i == line.First) continue;
            if (wordStart == line.First)
            {
                if (item.IsFixed) continue;
                cutsWords = true;
                wordStart = i;
                line.Width = at - item.Width;
            }
            line.End = next = wordStart;
            filled = line.Width;
            isOpen = true;
        }
        line.Width = filled;
        for (size_t i = line.First; i < std::max(line.End, line.First + 1); ++i)
        {
            const Item& item = items[std::min(i, items.size() - 1)]; // an empty last line is as high as the one before
            line.Above = std::max(line.Above, item.Above);
            line.Below = std::max(line.Below, item.Below);
        }
        lines.push_back(line);
    }
}

float Paragraph::Width() const
{
    float width = 0;
    for (const Line& line : lines)
        width = std::max(width, line.Width + (line.First < items.size() ? 2 * styles[items[line.First].Style].Margin : 0));
    return width;
}

float Paragraph::Height() const
{
    float height = 0;
    for (const Line& line : lines) height += line.Above + line.Below;
    return height;
}

}
