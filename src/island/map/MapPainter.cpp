#include "island/map/MapPainter.h"

#include "engine/core/Random.h"
#include "engine/draw/pictures/Bitmap.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float FogOpacity = 0.92f;

// Soft clouds come from drawing these few pixels very large. Each is mixed with its neighbours, or there would be slits between them.
static Bitmap MakeNoise()
{
    constexpr int Size = 64;
    Random luck(7);
    std::vector<float> grains(Size * Size);
    for (float& grain : grains) grain = luck.Range(-1.f, 1.f);
    Bitmap noise{Size, Size, std::vector<uint8_t>(Size * Size * 4)};
    for (int i = 0; i < Size * Size; ++i)
    {
        float mixed = 0;
        for (int y = -1; y <= 1; ++y)
            for (int x = -1; x <= 1; ++x)
                mixed += grains[size_t((i / Size + y + Size) % Size * Size + (i + x + Size) % Size)] / float((1 + x * x) * (1 + y * y));
        std::fill_n(noise.Bytes.begin() + i * 4, 4, uint8_t(std::clamp(128 + 70 * mixed, 0.f, 255.f)));
    }
    return noise;
}

MapPainter::MapPainter() : fogNoise(MakeNoise())
{
    fogNoise.Repeats = true;
    terrain->SetTexture("_FogTex", &fogRT);
    terrain->SetTexture("_FogNoise", &fogNoise);
    terrain->SetFloat("_FogOpacity", FogOpacity);
}

void MapPainter::PaintMap(Painter& painter, const std::vector<MapChunk>& chunks)
{
    if (mapRT.IsCreated() && chunks == paintedChunks) return;
    paintedChunks = chunks;
    painter.Begin(mapRT);
    painter.Clear({0, 0, 0, 1});
    for (const MapChunk& chunk : chunks)
        if (chunk.Sprite)
            painter.Draw(*chunk.Sprite, chunk.Place);
        else
            painter.Draw(*chunk.Picture, chunk.Place);
    painter.End();
}

void MapPainter::PaintFog(Painter& painter, const RevealedArea& area)
{
    if (fogRT.IsCreated() && area == paintedArea) return;
    paintedArea = area;
    painter.Begin(fogRT);
    painter.Clear({0, 0, 0, 1});

    constexpr float Half = 0.5f; // as large as the map
    std::vector<Vertex> corners;
    std::vector<uint32_t> triangles;
    for (const RevealedArea::Point& point : area.Hull()) corners.push_back({point.Place * Half, {}});
    for (uint32_t i = 2; i < corners.size(); ++i) triangles.insert(triangles.end(), {0, i - 1, i});
    painter.Fill(corners, triangles);

    corners.clear();
    triangles.clear();
    for (const Rect& stamp : area.Stamps())
    {
        auto first = uint32_t(corners.size());
        for (Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{1, 1}, Vec2{0, 1}})
            corners.push_back({(stamp.Min() + stamp.Size() * corner) * Half, corner});
        triangles.insert(triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    painter.Fill(corners, triangles, fogStamp.get());
    painter.End();
}

}
