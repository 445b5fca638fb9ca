#pragma once

#include "engine/draw/driver/Material.h"
#include "engine/draw/driver/Painter.h"
#include "engine/draw/driver/RenderTexture.h"
#include "island/map/RevealedArea.h"

namespace ThornwakeIsland
{

// A picture on the map: the island, or what a MapVisitor lays over it. Places are pixels from the map's upper left corner, y downwards.
struct MapChunk
{
    Engine::Rect Place;
    const Engine::Texture* Picture;
    const Engine::Sprite* Sprite = nullptr; // in place of a whole texture
    friend bool operator==(const MapChunk&, const MapChunk&) = default;
};

// Paints the map and the fog over it into textures. Both are left alone as long as they would look the same.
class MapPainter
{
public:
    static constexpr int Size = 2048; // of the map, in pixels

    MapPainter();

    const Engine::RenderTexture& Map() const { return mapRT; }
    Engine::Material* Terrain() const { return terrain.get(); } // shows the map, and the fog over it

    void PaintMap(Engine::Painter& painter, const std::vector<MapChunk>& chunks); // from back to front
    void PaintFog(Engine::Painter& painter, const RevealedArea& area);

private:
    Engine::RenderTexture mapRT{Size, Size, Engine::Filter::Pixels}, fogRT{Size / 2, Size / 2};
    Engine::PixelTexture fogNoise;
    std::unique_ptr<Engine::Material> terrain = Engine::Material::Make("terrain"), fogStamp = Engine::Material::Make("stamp");

    std::vector<MapChunk> paintedChunks;
    RevealedArea paintedArea;
};

}
