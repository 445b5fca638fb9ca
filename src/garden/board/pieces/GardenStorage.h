#pragma once

#include "engine/core/Node.h"
#include "garden/board/pieces/PieceHandle.h"

#include <span>
#include <vector>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

class GardenController;
enum class GardenPieceBuildType;

// A slot beside the bed. The main one always holds the piece that comes next; another one keeps a piece for later.
class GardenStorage : public Engine::Component, public PieceHandle
{
public:
    bool isMain = false;
    Engine::Vec2 iconSize{20, 20}; // of a cell
    bool iconSmall = true;
    Engine::Image* background = nullptr;
    Engine::Sprite* backDisabled = nullptr;
    Engine::Label* textDisabled = nullptr; // may be absent

    GardenPiece* item = nullptr;

    void Init(GardenController& garden);
    bool Activated() const { return activated; }
    void SetActivated(bool on);

    bool CanDrop(const GardenPiece& piece) const;
    void Drop(GardenPiece& piece);

    void AddTile(GardenPiece* piece = nullptr); // none: a new one
    void AddTileEncoded(std::span<const int> code);
    void ClearTile();   // its piece has gone elsewhere
    void DiscardTile(); // its piece isn't wanted
    void AddShovel();   // in its place
    void Destroy();

private:
    void OnLevelUpdate();
    void OnLevelStart();
    void Hold(GardenPiece& piece);
    void Deal(GardenPieceBuildType type);
    void Forget();
    GardenPiece* HeldPiece() const override { return item; }

    GardenController* garden = nullptr;
    bool activated = true;
};

}
