#include "engine/draw/driver/Mesh.h"

#include <algorithm>

namespace Engine
{

uint32_t Packed(Rgba color)
{
    auto byte = [](float part) { return uint32_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
    return byte(color.R) | byte(color.G) << 8 | byte(color.B) << 16 | byte(color.A) << 24;
}

void Mesh::Use(const Texture* texture, const Engine::Material* material)
{
    if (!parts.empty() && parts.back().Texture == texture && parts.back().Material == material) return;
    if (!parts.empty() && parts.back().FirstIndex == indices.size()) parts.pop_back();
    parts.push_back({texture, material, uint32_t(vertices.size()), uint32_t(indices.size())});
}

uint32_t Mesh::Add(const Vertex& vertex)
{
    if (parts.empty()) Use(nullptr);
    if (vertices.empty()) low = high = vertex.Place;
    low = {std::min(low.X, vertex.Place.X), std::min(low.Y, vertex.Place.Y)};
    high = {std::max(high.X, vertex.Place.X), std::max(high.Y, vertex.Place.Y)};
    vertices.push_back(vertex);
    return uint32_t(vertices.size() - 1);
}

void Mesh::Triangle(uint32_t a, uint32_t b, uint32_t c)
{
    indices.insert(indices.end(), {a, b, c});
}

// Most pictures are one quad; nearly all others have at least the nine of a stretched one.
template<class T> static void MakeRoom(std::vector<T>& list, size_t quad)
{
    if (list.size() + quad > list.capacity()) list.reserve(list.empty() ? quad : std::max(9 * quad, 2 * list.size()));
}

void Mesh::Quad(Rect place, Rect uv, uint32_t color, uint32_t added)
{
    MakeRoom(vertices, 4);
    MakeRoom(indices, 6);
    uint32_t first = Add({{place.X, place.Y}, {uv.X, uv.Y}, color, added});
    Add({{place.X + place.Width, place.Y}, {uv.X + uv.Width, uv.Y}, color, added});
    Add({{place.X + place.Width, place.Y + place.Height}, {uv.X + uv.Width, uv.Y + uv.Height}, color, added});
    Add({{place.X, place.Y + place.Height}, {uv.X, uv.Y + uv.Height}, color, added});
    Triangle(first, first + 1, first + 2);
    Triangle(first, first + 2, first + 3);
}

void Mesh::Multiply(Rgba by)
{
    for (Vertex& vertex : vertices)
    {
        auto part = [&](int shift) { return float(vertex.Color >> shift & 255) / 255; };
        vertex.Color = Packed({part(0) * by.R, part(8) * by.G, part(16) * by.B, part(24) * by.A});
    }
}

void Mesh::Clear()
{
    vertices.clear();
    indices.clear();
    parts.clear();
}

}
