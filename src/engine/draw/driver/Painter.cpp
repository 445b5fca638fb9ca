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

}
