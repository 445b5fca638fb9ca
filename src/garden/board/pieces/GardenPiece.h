#pragma once

#include "engine/core/tweens/Tween.h"
#include "engine/input/Handlers.h"
#include "garden/board/pieces/PieceGrid.h"
#include "garden/board/pool/Poolable.h"
#include "rules/garden/GardenTypes.h"

#include <span>
#include <vector>

namespace Engine
{
class CanvasGroup;
}

namespace ThornwakeIsland::Gardens
{

class GardenBoard;
class GardenController;
class GardenStorage;

enum class GardenPieceBuildType
{
    RANDOM,
    SHOVEL,   // one cell of it; summer
    TUTORIAL, // what the first level needs next
    CUSTOM    // empty, for Decode
};

// What the player drags onto the bed: up to four cells, of which each lets something fall on the tile below it. The finger takes
// it out of a storage; above the bed it is larger, and lifted so that the thumb doesn't hide it.
class GardenPiece : public Poolable, public Engine::DragHandler
{
public:
    enum class PiecePosition
    {
        NONE, // at rest
        STORAGE,
        BOARD
    };

    Engine::CanvasGroup* canvasGroup = nullptr;
    Engine::Node* holder = nullptr; // of its cells
    GardenStorage* storage = nullptr;

    GardenPiece* Init(GardenController& garden, GardenPieceBuildType type);

    // For saved games: the number of cells, the quarter turns, and what is in each place of the
    // grid. For a damaged code Decode answers false, and leaves the piece empty.
    std::vector<int> Encode() const;
    bool Decode(std::span<const int> code);

    // At rest in its storage, in cells of that size.
    void SetSize(Engine::Vec2 cell, bool showTileBack, bool iconSmall);
    void GoHome();

    const PieceGrid& Tiles() const { return tiles; }
    bool IsDragged() const { return isDragged; }
    Engine::Vec2 DragPositionPersp() const { return dragPositionPersp; } // its middle, on the bed
    Engine::Vec2 Finger() const { return dragPosition; }                 // in the board's rectangle
    void Destroy() override;

    void OnBeginDrag(Engine::PointerEvent& pointer) override;
    void OnDrag(Engine::PointerEvent& pointer) override;
    void OnEndDrag(Engine::PointerEvent& pointer) override;
    void OnPointerLost(Engine::PointerEvent& pointer) override;

private:
    void Build(GardenPieceBuildType type);
    void Deal();
    void DealTutorial();
    void Put(int x, int y, GardenAdditionType type);
    void Clear();
    void Dress(bool showTileBack, bool iconSmall);
    void UpdateTileSize();
    void Follow();      // the finger
    void ShowWhether(); // it may fall here
    void StopDrag();
    GardenBoard& Board() const;

    GardenController* garden = nullptr;
    PieceGrid tiles;
    int tileCount = 1, rotation = 0;
    Engine::Tween tween;
    Engine::Vec2 dragPositionPersp, dragPosition;
    Engine::Vec3 tileSize; // of a cell as it is shown, and how far it is lifted above a finger
    PiecePosition piecePosition = PiecePosition::NONE;
    bool isDragged = false;
    int finger = 0; // the id of the finger that drags it
};

}
