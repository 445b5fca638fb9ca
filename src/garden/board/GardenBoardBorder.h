#pragma once

#include "garden/board/pool/Poolable.h"

#include <vector>

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

class GardenBoard;
struct PieceGrid;

// A peg, or the string between two of them; each has a red twin.
class GardenBoardBorderItem : public Poolable
{
public:
    struct Pictures
    {
        Engine::Sprite* Normal = nullptr;
        Engine::Sprite* Red = nullptr;
    };

    Engine::Image* image = nullptr;
    Engine::Vec2 pos; // in cells from the middle of the piece

    GardenBoardBorderItem* Init(Engine::Vec2 place, const Pictures& pictures);
    void SetRed(bool on);

private:
    Pictures sprites;
};

// Outlines the dragged piece: leaning like the bed while it is above it, flat beside it, and red where it can't be dropped.
class GardenBoardBorder : public Engine::Component
{
public:
    GardenBoardBorderItem::Pictures corner, imageH, imageV;

    void Show(const PieceGrid& piece);
    void Hide();
    void SetPosition(Engine::Vec2 place, Engine::Vec2 onBoard, Engine::Vec2 cell);
    void SetRed(bool on);
    void Destroy();

    GardenBoard* board = nullptr;

private:
    void Add(Engine::Vec2 place, const GardenBoardBorderItem::Pictures& pictures);

    std::vector<GardenBoardBorderItem*> items;
    bool isRed = false;
};

}
