#include "engine/draw/driver/Painter.h"

#include "engine/draw/driver/Drawing.h"
#include "engine/draw/driver/RenderTexture.h"
#include "engine/draw/pictures/Sprites.h"

namespace Engine
{

Painter::Painter() = default;
Painter::~Painter() = default;

void Painter::Begin(RenderTexture& texture)
{
    target = &texture;
    isCleared = false;
    list.Clear();
}

void Painter::Clear(Rgba color)
{
    list.Clear(); // what was painted before is gone anyway
    isCleared = true;
    ground = color;
}

void Painter::Draw(const Texture& texture, Rect place, const Material* material)
{
    mesh.Clear();
    mesh.Use(&texture);
    mesh.Quad(place, {0, 1, 1, -1});
    Add(material);
}

void Painter::Draw(const Sprite& sprite, Rect place, Rgba color)
{
    mesh.Clear();
    mesh.Use(sprite.Page);
    mesh.Quad(place, {sprite.Uv.X, sprite.Uv.Y + sprite.Uv.Height, sprite.Uv.Width, -sprite.Uv.Height}, Packed(color));
    Add(nullptr);
}

void Painter::Fill(std::span<const Vertex> vertices, std::span<const uint32_t> triangles, const Material* material)
{
    mesh.Clear();
    for (const Vertex& vertex : vertices) mesh.Add(vertex);
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) mesh.Triangle(triangles[i], triangles[i + 1], triangles[i + 2]);
    Add(material);
}

void Painter::Add(const Material* material)
{
    if (!target) return;
    float x = 2 / float(target->Width()), y = 2 / float(target->Height());
    list.Add(mesh, {{x, 0}, {0, -y}, {-1, 1}}, material);
}

void Painter::End()
{
    if (!target) return;
    list.Finish();
    Drawing::Current().Paint(list, *target, isCleared ? &ground : nullptr);
    target = nullptr;
}

// Cuts off one corner after the other: the next that looks outwards and has no other point within.
std::vector<uint32_t> Painter::Triangulate(std::span<const Vec2> points)
{
    auto turn = [](Vec2 a, Vec2 b, Vec2 c) { return (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X); };
    std::vector<uint32_t> left(points.size()), triangles;
    float area = 0;
    for (size_t i = 0; i < points.size(); ++i)
    {
        left[i] = uint32_t(i);
        area += turn({}, points[i], points[(i + 1) % points.size()]);
    }
    if (area < 0) std::ranges::reverse(left);

    for (size_t i = 0, misses = 0; left.size() > 2 && misses < left.size();)
    {
        size_t n = left.size();
        uint32_t ia = left[(i + n - 1) % n], ib = left[i % n], ic = left[(i + 1) % n];
        Vec2 a = points[ia], b = points[ib], c = points[ic];
        bool isEar = turn(a, b, c) > 0;
        for (uint32_t k : left)
            if (Vec2 p = points[k]; isEar && k != ia && k != ib && k != ic)
                isEar = !(turn(a, b, p) >= 0 && turn(b, c, p) >= 0 && turn(c, a, p) >= 0);
        if (!isEar)
        {
            i = (i + 1) % n;
            ++misses;
            continue;
        }
        triangles.insert(triangles.end(), {ia, ib, ic});
        left.erase(left.begin() + long(i % n));
        i %= left.size();
        misses = 0;
    }
    return triangles;
}

}
