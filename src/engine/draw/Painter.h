#pragma once
#include "engine/draw/Mesh.h"
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace Engine
{

class DrawList;
class RenderTexture;
struct Sprite;

// Draws into textures, in the pixels of its target: origin top left, y down.
class Painter
{
public:
    Painter();
    ~Painter();

    void Begin(RenderTexture& target); // what it shows already, stays
    void Clear(Rgba color);
    void Draw(const Texture& texture, Rect place, const Material* material = nullptr);
    void Draw(const Sprite& sprite, Rect place, Rgba color = {});
    void Fill(std::span<const Vertex> vertices, std::span<const uint32_t> triangles, const Material* material = nullptr);
    void End(); // the target shows it from here on

    // The triangles of a polygon without holes, as numbers of its points: three for each.
    static std::vector<uint32_t> Triangulate(std::span<const Vec2> points);

private:
    std::unique_ptr<DrawList> list;
    RenderTexture* target = nullptr;
};

}
