#pragma once

#include "engine/draw/driver/DrawList.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Engine
{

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

private:
    void Add(const Material* material);

    DrawList list;
    Mesh mesh;
    RenderTexture* target = nullptr;
    Rgba ground;
    bool isCleared = false;
};

}
