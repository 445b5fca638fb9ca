/*
 * Measures a marked text for the layout and turns it into quads for drawing. Both go through
 * Lines, which keeps one broken paragraph and redoes only what a new size or room demands. Build
 * settles the size with Fitting; then AddLines, AddItems and AddLetter go from lines to items to
 * single letters, with a first round for the shadow if there is one. A letter that isn't ready
 * sets isWaiting, and IsStale answers true until a build has found them all.
 */
#include "engine/letters/Label.h"

#include "engine/draw/driver/Material.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/layout/Layout.h"
#include "engine/letters/Font.h"
#include "engine/letters/Letters.h"
#include "engine/letters/Palette.h"

#include <algorithm>
#include <limits>

namespace Engine
{

static constexpr float Endless = std::numeric_limits<float>::max();
static constexpr float Hair = 0.01f; // nobody sees what is wider by so little
static constexpr float Slant = 0.2f; // of italic letters
static constexpr Vec2 ShadowShift{0, -1};

void Label::SetText(std::string_view to)
{
    if (text == to) return;
    text = to;
    setSize = 0;
    Redraw();
    if (Object) Layout::Mark(*Object);
}

void Label::SetFont(const Engine::Font* newFont, Engine::Material* material, float newSize)
{
    // A new material alone changes no measure, so it is set before the comparison and the lines
    // are kept.
    Material = material;
    if (font == newFont && size == newSize) return;
    font = newFont;
    size = newSize;
    setSize = 0;
    Redraw();
    if (Object) Layout::Mark(*Object);
}

const Paragraph& Label::Lines(float wantedSize, float room) const
{
    // The last argument is by how much the text has shrunk: 3 when a label of size 11 is set at 8.
    // Every call gives back the same paragraph, so a later call changes what an earlier result
    // shows.
    if (setSize != wantedSize) paragraph.Set(text, font, wantedSize, size - wantedSize);
    if (setSize != wantedSize || setRoom != room) paragraph.Break(room);
    setSize = wantedSize;
    setRoom = room;
    return paragraph;
}

Vec2 Label::PreferredSize() const
{
    return {WidthWanted().Preferred, HeightWanted(Object->Size().X).Preferred};
}

Room Label::WidthWanted() const
{
    // A width of 50.004 asks for 50 and not 51; FitsIn allows for the same hair.
    return {0, std::ceil(Lines(size, Endless).Width() - Hair), 0};
}

Room Label::HeightWanted(float width) const
{
    return {0, Lines(size, Wrap ? width : Endless).Height(), 0};
}

bool Label::IsStale()
{
    bool isStale = isWaiting || Wrap != builtWrap || PlainColor != builtPlain || Alignment != builtAlignment || TooLong != builtTooLong;
    builtWrap = Wrap;
    builtPlain = PlainColor;
    builtAlignment = Alignment;
    builtTooLong = TooLong;
    return isStale;
}

static bool FitsIn(const Paragraph& lines, Vec2 size)
{
    return lines.Height() <= size.Y && lines.Width() <= size.X + Hair && !lines.CutsWords();
}

bool Label::Fits() const
{
    return FitsIn(Fitting(Object->LocalRect()), Object->Size());
}

const Paragraph& Label::Fitting(Rect area) const
{
    float room = Wrap ? area.Width : Endless;
    const Paragraph& lines = Lines(size, room);
    // The calls to Lines break the very paragraph that lines refers to, so the condition sees the
    // latest size. From 11 it goes to 10, 9 and so on, and at Smallest the loop ends whether the
    // text fits or not.
    if (TooLong == Overflow::Shrink)
        for (float now = size; now > Paragraph::Smallest && !FitsIn(lines, area.Size());)
        {
            now = std::max(now - 1, Paragraph::Smallest);
            Lines(now, room);
        }
    return lines;
}

void Label::Build(Mesh& mesh)
{
    Rect area = Object->LocalRect();
    const Paragraph& lines = Fitting(area);
    isWaiting = false;
    if (!PlainColor && Palette::Effect(Color.B).A > 0) AddLines(mesh, lines, area, true);
    AddLines(mesh, lines, area, false);
}

void Label::AddLines(Mesh& mesh, const Paragraph& paragraph, Rect area, bool asShadow)
{
    bool cuts = TooLong == Overflow::Cut || TooLong == Overflow::Dots;
    auto lines = paragraph.Lines();
    float height = 0;
    size_t count = 0;
    for (; count < lines.size(); ++count)
    {
        float more = lines[count].Above + lines[count].Below;
        // The first line stays even if it is too high. With a height of 30 and lines of 12, the
        // third would reach 36, so two remain.
        if (cuts && count > 0 && height + more > area.Height) break;
        height += more;
    }

    // Y points upwards: top starts near the upper edge and sinks with each line.
    float top = area.Y + area.Height - std::round((area.Height - height) * ShareAbove(Alignment));
    for (size_t i = 0; i < count; ++i)
    {
        const Paragraph::Line& line = lines[i];
        float room = area.Width - (line.First < line.End ? 2 * paragraph.Styles()[paragraph.Items()[line.First].Style].Margin : 0);
        size_t end = line.End;
        float width = line.Width;
        const Paragraph* dots = nullptr;
        // A line is shortened when it is too wide, or when it is the last one shown and others
        // would follow.
        if (cuts && (width > room || (i + 1 == count && count < lines.size())))
        {
            static Paragraph ellipsis;
            if (TooLong == Overflow::Dots)
            {
                ellipsis.Set("…", font, setSize);
                ellipsis.Break(Endless);
                dots = &ellipsis;
            }
            float left = room - (dots ? dots->Width() : 0);
            // With a room of 40 and dots of 8, 32 are left: items of 10, 10, a blank of 4 and 10
            // stop at 24. Then the blank goes too, and the dots stand at 20.
            for (width = 0, end = line.First; end < line.End && width + paragraph.Items()[end].Width <= left; ++end)
                width += paragraph.Items()[end].Width;
            while (end > line.First && paragraph.Items()[end - 1].IsBlank) width -= paragraph.Items()[--end].Width;
        }
        float x = area.X + (area.Width - room) / 2 + std::round((room - width - (dots ? dots->Width() : 0)) * ShareLeft(Alignment));
        float y = top - line.Above;
        AddItems(mesh, paragraph, line.First, end, {x, y}, asShadow);
        if (dots) AddItems(mesh, *dots, 0, dots->Items().size(), {x + width, y}, asShadow);
        top = y - line.Below;
    }
}

void Label::AddItems(Mesh& mesh, const Paragraph& paragraph, size_t first, size_t end, Vec2 at, bool asShadow)
{
    for (size_t i = first; i < end; ++i)
    {
        const Paragraph::Item& item = paragraph.Items()[i];
        Vec2 place = at + Vec2{item.X, item.Y};
        if (item.From) AddLetter(mesh, item, paragraph.Styles()[item.Style], place, asShadow);
        if (item.Picture && !asShadow)
        {
            mesh.Use(item.Picture->Page, Material::Ordinary());
            // The height follows from the picture's proportions: one of 32 by 16 is 10 high at a
            // width of 20. Drawn in white, it keeps its own colours, and only the label's alpha
            // fades it.
            float width = item.Width - item.X;
            mesh.Quad({std::round(place.X), place.Y, width, width * item.Picture->Size.Y / item.Picture->Size.X}, item.Picture->Uv,
                      Packed({1, 1, 1, Color.A}));
        }
        at.X += item.Width;
    }
}

void Label::AddLetter(Mesh& mesh, const Paragraph::Item& item, const MarkStyle& style, Vec2 at, bool asShadow)
{
    const Letters::Letter* letter = item.From->Find(item.Glyph);
    isWaiting |= !letter;
    if (!letter || !letter->Page) return;

    Rgba fill = style.Color ? *style.Color : PlainColor ? Color : Palette::Fill(Color.R);
    Rgba outline = PlainColor ? Rgba{0, 0, 0, 0} : Palette::Effect(Color.G);
    // The label's alpha also fades letters that have their colour from a mark.
    fill.A = style.Color ? style.Color->A * Color.A : Color.A;
    float width = 1; // of the outline, in design pixels
    if (asShadow)
    {
        Rgba shadow = Palette::Effect(Color.B);
        fill = {shadow.R, shadow.G, shadow.B, shadow.A * fill.A};
        at = at + ShadowShift;
    }
    // Bold letters without an outline get a thin one in their own colour, which makes them
    // thicker.
    if (outline.A == 0 && style.Bold)
    {
        outline = {fill.R, fill.G, fill.B, 1};
        width = 0.4f;
    }
    if (fill.A == 0) return;
    // The shader reads the outline's width from its alpha: 1 reaches as far as the distances on the page do.
    if (outline.A > 0) outline.A = std::min(width * Face::Em / style.Size / Face::Reach, 0.9f);

    mesh.Use(letter->Page);
    Rect area{at.X + letter->Area.X * style.Size, at.Y + letter->Area.Y * style.Size, letter->Area.Width * style.Size,
              letter->Area.Height * style.Size};
    uint32_t color = Packed(fill), added = outline.A > 0 ? Packed(outline) : 0;
    if (!style.Italic)
    {
        mesh.Quad(area, letter->Uv, color, added);
        return;
    }
    const Rect& uv = letter->Uv;
    // Each edge shifts by its height above the line that the letter stands on. For a letter from
    // -2 to 8, the lower edge moves by -0.4 and the upper one by 1.6.
    float low = (area.Y - at.Y) * Slant, high = low + area.Height * Slant;
    uint32_t first = mesh.Add({{area.X + low, area.Y}, {uv.X, uv.Y}, color, added});
    mesh.Add({{area.X + area.Width + low, area.Y}, {uv.X + uv.Width, uv.Y}, color, added});
    mesh.Add({{area.X + area.Width + high, area.Y + area.Height}, {uv.X + uv.Width, uv.Y + uv.Height}, color, added});
    mesh.Add({{area.X + high, area.Y + area.Height}, {uv.X, uv.Y + uv.Height}, color, added});
    mesh.Triangle(first, first + 1, first + 2);
    mesh.Triangle(first, first + 2, first + 3);
}

}
