#include "engine/draw/driver/Sides.h"

#include "engine/draw/Screen.h"
#include "engine/draw/pictures/Sprites.h"

namespace Engine
{

const DrawList& Sides::Look()
{
    if (window == Screen::WindowSize() && game == Screen::DesignSize()) return list;
    window = Screen::WindowSize();
    game = Screen::DesignSize();
    list.Clear();
    if (Screen::Corner().X > 0)
    {
        float end = game.Y / window.Y * window.X / 2;
        Put(PatternName, game.X / 2, end);
        Put(EdgeName, game.X / 2, game.X / 2 + 1);
    }
    list.Finish();
    return list;
}

// Fills both sides with a picture, from the upper edge downwards, between these two distances from the middle.
void Sides::Put(const char* picture, float from, float to)
{
    const Sprite* tile = picture ? Sprites::Get(picture) : nullptr;
    if (!tile) return;
    const Rect uv = tile->Uv, mirrored{uv.X + uv.Width, uv.Y, -uv.Width, uv.Height};
    Mesh mesh;
    mesh.Use(tile->Page);
    for (float y = game.Y / 2; y > -game.Y / 2; y -= tile->Size.Y)
        for (float x = from; x < to; x += tile->Size.X)
        {
            mesh.Quad({x, y - tile->Size.Y, tile->Size.X, tile->Size.Y}, uv);
            mesh.Quad({-x - tile->Size.X, y - tile->Size.Y, tile->Size.X, tile->Size.Y}, mirrored);
        }
    float scale = 2 / game.Y;
    list.Add(mesh, {{scale * window.Y / window.X, 0}, {0, scale}, {}});
}

}
