#pragma once

#include "engine/core/Maths.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Engine
{

class Material;
class Texture;

// Colours travel to the driver as four bytes, red first.
uint32_t Packed(Rgba color);

struct Vertex
{
    Vec2 Place;
    Vec2 Uv; // of the texture: (0, 0) bottom left, (1, 1) top right
    uint32_t Color = 0xffffffff;
    uint32_t Added = 0; // a colour that is added to the picture's; shaders of other materials may read it as they like
};

// Triangles of one or more textures, in the coordinates of the node that shows them.
class Mesh
{
public:
    struct Part
    {
        const Engine::Texture* Texture;
        const Engine::Material* Material; // null: the graphic's, or the ordinary one for pictures
        uint32_t FirstVertex, FirstIndex;
    };

    // What is added from here on shows this texture. Null: plain white. Parts lie side by side: which covers which isn't
    // settled.
    void Use(const Texture* texture, const Material* material = nullptr);

    uint32_t Add(const Vertex& vertex); // its number, for Triangle
    void Triangle(uint32_t a, uint32_t b, uint32_t c);
    void Quad(Rect place, Rect uv, uint32_t color = 0xffffffff, uint32_t added = 0);
    void Multiply(Rgba color); // everything that was added
    void Clear();

    std::span<const Vertex> Vertices() const { return vertices; }
    std::span<const uint32_t> Indices() const { return indices; }
    std::span<const Part> Parts() const { return parts; }
    Rect Bounds() const { return Rect::Between(low, high); } // around all vertices

private:
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<Part> parts;
    Vec2 low, high;
};

}
