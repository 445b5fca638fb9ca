#include "island/map/MapPainter.h"

#include "engine/core/Random.h"
#include "engine/draw/Bitmap.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float FogOpacity = 0.92f;

// White in the middle, and less and less towards the rim.
static Bitmap MakeStamp()
{
    constexpr int Size = 64;
    Bitmap stamp{Size, Size, std::vector<uint8_t>(Size * Size * 4)};
    for (int i = 0; i < Size * Size; ++i)
    {
        Vec2 way{float(i % Size) + 0.5f - Size / 2, float(i / Size) + 0.5f - Size / 2};
        float inside = std::clamp(1 - way.Length() / (Size / 2), 0.0f, 1.0f), white = std::min(inside * 2, 1.0f);
        std::fill_n(stamp.Bytes.begin() + i * 4, 4, uint8_t(white * white * 255));
    }
    return stamp;
}

// Soft clouds come from drawing these few pixels very large.
static Bitmap MakeNoise()
{
    constexpr int Size = 32;
    Bitmap noise{Size, Size, std::vector<uint8_t>(Size * Size * 4)};
    Random luck(7);
    for (int i = 0; i < Size * Size; ++i) std::fill_n(noise.Bytes.begin() + i * 4, 4, uint8_t(luck.Range(0, 256)));
    return noise;
}

MapPainter::MapPainter() : fogStamp(MakeStamp()), fogNoise(MakeNoise())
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
    for (const MapChunk& chunk : chunks) painter.Draw(*chunk.Picture, chunk.Place);
    painter.End();
}

void MapPainter::PaintFog(Painter& painter, const RevealedArea& area)
{
    if (fogRT.IsCreated() && area.Points() == paintedPoints) return;
    paintedPoints = area.Points();
    painter.Begin(fogRT);
    painter.Clear({0, 0, 0, 1});

    constexpr float Half = 0.5f; // as large as the map
    std::vector<Vertex> corners;
    std::vector<uint32_t> triangles;
    for (const RevealedArea::Point& point : area.Hull()) corners.push_back({point.Place * Half, {-2, -2}});
    for (uint32_t i = 2; i < corners.size(); ++i) triangles.insert(triangles.end(), {0, i - 1, i});
    painter.Fill(corners, triangles);
    for (const Rect& stamp : area.Stamps())
        painter.Draw(fogStamp, {stamp.X * Half, stamp.Y * Half, stamp.Width * Half, stamp.Height * Half});
    painter.End();
}

}
