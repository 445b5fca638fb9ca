#include "engine/draw/Image.h"

#include <algorithm>

namespace Engine
{

namespace
{

// Pieces of one picture, each in its own pixels, put where they belong.
class Pieces
{
public:
    Pieces(Mesh& mesh, const Sprite& sprite, uint32_t color, uint32_t added) : mesh(mesh), sprite(sprite), color(color), added(added) {}

    void Put(Rect place, Rect pixels)
    {
        if (place.Width <= 0 || place.Height <= 0) return;
        float x = sprite.Uv.Width / sprite.Size.X, y = sprite.Uv.Height / sprite.Size.Y;
        mesh.Quad(place, {sprite.Uv.X + pixels.X * x, sprite.Uv.Y + pixels.Y * y, pixels.Width * x, pixels.Height * y}, color, added);
    }

    // Fills the place with whole pieces of the given size, and with what still fits at its right and upper end.
    void Repeat(Rect place, Rect pixels, Vec2 size)
    {
        if (size.X <= 0 || size.Y <= 0) return;
        const float crumb = 0.01f;
        for (float y = 0; y < place.Height - crumb; y += size.Y)
            for (float x = 0; x < place.Width - crumb; x += size.X)
            {
                float width = std::min(size.X, place.Width - x), height = std::min(size.Y, place.Height - y);
                Put({place.X + x, place.Y + y, width, height},
                    {pixels.X, pixels.Y, pixels.Width * width / size.X, pixels.Height * height / size.Y});
            }
    }

private:
    Mesh& mesh;
    const Sprite& sprite;
    uint32_t color, added;
};

void Slice(Pieces& pieces, const Sprite& s, Rect r)
{
    // A rectangle that is too small for the corners squeezes them.
    float shrink = std::min({1.0f, r.Width / std::max(s.Left + s.Right, 1.0f), r.Height / std::max(s.Bottom + s.Top, 1.0f)});
    float left = s.Left * shrink, right = s.Right * shrink, bottom = s.Bottom * shrink, top = s.Top * shrink;
    float columns[4] = {r.X, r.X + left, r.X + r.Width - right, r.X + r.Width};
    float rows[4] = {r.Y, r.Y + bottom, r.Y + r.Height - top, r.Y + r.Height};
    float pixelColumns[4] = {0, s.Left, s.Size.X - s.Right, s.Size.X};
    float pixelRows[4] = {0, s.Bottom, s.Size.Y - s.Top, s.Size.Y};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x)
        {
            Rect place{columns[x], rows[y], columns[x + 1] - columns[x], rows[y + 1] - rows[y]};
            Rect pixels{pixelColumns[x], pixelRows[y], pixelColumns[x + 1] - pixelColumns[x], pixelRows[y + 1] - pixelRows[y]};
            bool isInside = x == 1 && y == 1 && s.IsPlainInside;
            pieces.Repeat(place, pixels,
                          {x == 1 && !s.IsPlainAcross && !isInside ? pixels.Width : place.Width,
                           y == 1 && !s.IsPlainDown && !isInside ? pixels.Height : place.Height});
        }
}

// The part of a pie that a clock's hand has passed, from the top.
void FillClock(Mesh& mesh, Rect r, Rect uv, float fill, uint32_t color, uint32_t added)
{
    auto add = [&](Vec2 at) // 0..1 in both directions
    { return mesh.Add({{r.X + at.X * r.Width, r.Y + at.Y * r.Height}, {uv.X + at.X * uv.Width, uv.Y + at.Y * uv.Height}, color, added}); };
    const Vec2 corners[] = {{0.5f, 1}, {1, 1}, {1, 0}, {0, 0}, {0, 1}, {0.5f, 1}};
    const float passed[] = {0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
    uint32_t center = add({0.5f, 0.5f}), last = add(corners[0]);
    for (int i = 1; i < 6 && fill > passed[i - 1]; ++i)
    {
        Vec2 to = corners[i];
        if (fill < passed[i])
        {
            float angle = fill * 2 * std::numbers::pi_v<float>, x = std::sin(angle), y = std::cos(angle);
            float reach = 0.5f / std::max(std::abs(x), std::abs(y));
            to = {0.5f + x * reach, 0.5f + y * reach};
        }
        uint32_t next = add(to);
        mesh.Triangle(center, next, last);
        last = next;
    }
}

}

void Image::SetNativeSize()
{
    if (const Sprite* sprite = Override ? Override : Picture) Object->SetSize(sprite->Size);
}

bool Image::IsStale()
{
    Sprite* picture = Override ? Override : Picture;
    if (picture == builtPicture && Kind == builtKind && From == builtFrom && Fill == builtFill && Mix == builtMix) return false;
    builtPicture = picture;
    builtKind = Kind;
    builtFrom = From;
    builtFill = Fill;
    builtMix = Mix;
    return true;
}

void Image::Build(Mesh& mesh)
{
    static const Sprite plain{"", nullptr, {}, {1, 1}, {}};
    const Sprite& sprite = Override ? *Override : Picture ? *Picture : plain;
    uint32_t color = Packed(Color), added = 0;
    if (Mix == Tint::Add)
    {
        color = Packed({1, 1, 1, Color.A});
        added = Packed({Color.R, Color.G, Color.B, 0});
    }
    mesh.Use(sprite.Page);
    Rect r = Object->LocalRect(), pixels{0, 0, sprite.Size.X, sprite.Size.Y};
    Pieces pieces(mesh, sprite, color, added);
    switch (Kind)
    {
    case ImageKind::Simple: pieces.Put(r, pixels); break;
    case ImageKind::Sliced: Slice(pieces, sprite, r); break;
    case ImageKind::Tiled: pieces.Repeat(r, pixels, sprite.Size); break;
    case ImageKind::Filled:
    {
        float fill = std::clamp(Fill, 0.0f, 1.0f), w = r.Width * fill, h = r.Height * fill;
        float pixelW = pixels.Width * fill, pixelH = pixels.Height * fill;
        switch (From)
        {
        case FillFrom::Left: pieces.Put({r.X, r.Y, w, r.Height}, {0, 0, pixelW, pixels.Height}); break;
        case FillFrom::Right: pieces.Put({r.X + r.Width - w, r.Y, w, r.Height}, {pixels.Width - pixelW, 0, pixelW, pixels.Height}); break;
        case FillFrom::Bottom: pieces.Put({r.X, r.Y, r.Width, h}, {0, 0, pixels.Width, pixelH}); break;
        case FillFrom::Top: pieces.Put({r.X, r.Y + r.Height - h, r.Width, h}, {0, pixels.Height - pixelH, pixels.Width, pixelH}); break;
        case FillFrom::Clock: FillClock(mesh, r, sprite.Uv, fill, color, added); break;
        }
        break;
    }
    }
}

}
