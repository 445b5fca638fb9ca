#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "garden/board/pieces/PieceHandle.h"
#include "rules/garden/GardenTypes.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
class Particles;
}

namespace ThornwakeIsland::Gardens
{

class GardenBoardBorder;
class GardenController;
class GardenPiece;
class GardenRays;
class GardenTile;
struct GardenStateReward;
struct GardenStateTransition;

// The bed. It lays out the tiles of a level, says where a piece may fall and lets it fall, makes weather, and finds out when nothing more
// can be done. A drag that begins anywhere on it moves the piece that comes next. This is the summer's bed; the winter's derives from it.
class GardenBoard : public Engine::Component, public PieceHandle
{
public:
    Engine::Event<> OnTileDrop;

    bool specialsUseMoves = true;         // weather can't be tapped without moves
    float tileSizeX = 50, tileSizeY = 50; // of a place, as it lies there
    Engine::Vec2 middle;                  // of the bed, in the board's rectangle
    Engine::Particles* effectRain = nullptr;
    GardenBoardBorder* border = nullptr;

    void Init(GardenController& garden);
    void Destroy();

    // The height below which a dragged piece is on its way to a storage.
    virtual float Line() const { return -350; }

    // FromPerspective turns a place of the bed, counted from its upper left corner, into one of the
    // board's rectangle; ToPerspective does the reverse.
    Engine::Vec2 ToPerspective(Engine::Vec2 seen) const;
    Engine::Vec2 FromPerspective(Engine::Vec2 flat) const;

    // ---- Saved games ----
    std::string Encode() const; // empty without tiles
    void Decode(std::string_view state);
    std::vector<GardenStateReward> Owed() const; // harvests that are still on their way

    // ---- Pieces ----
    bool CanDrop(const GardenPiece& piece) const; // where it is held now
    bool CanDropAnywhere(const GardenPiece& piece) const;
    void Drop(GardenPiece& piece);
    void ShowAim(const GardenPiece& piece); // where it would fall, and which vermin that would attract
    void ClearAim();

    // ---- The end of a level ----
    virtual EndGameType IsEndGame() const;
    void CheckEndGame();

    // ---- Weather, and other help ----
    bool SpecialActivated() const { return specials > 0; }
    bool HasUseFor(GardenAdditionType weather) const; // something that grows takes water, or sun
    void SpecialRain();
    void SpecialSun();
    void SpecialRainbow();
    void RemoveVermin();
    void RemoveTrees(); // winter

    // ---- For developers ----
    void ResetTiles(); // all to bare ground
    void AddSpecialTile(GardenAdditionType weather, GardenTile& tile);
    GardenTile* GetRandomTile() const; // neither in the last column nor in the last row; null without a level

    GardenTile* GetTile(int x, int y) const; // null where there is none
    GardenTile* GetTileWithState(std::string_view state) const;
    bool HasState(std::string_view state) const { return GetTileWithState(state) != nullptr; }

protected:
    // One cell of a piece that falls on a tile, and the step that the tile takes.
    struct Fall
    {
        GardenTile* Tile;
        GardenAdditionType Addition;
        const GardenStateTransition* Transition;
    };

    virtual bool Accepts(const GardenTile& tile, GardenAdditionType addition) const;
    virtual void Apply(const Fall& fall);
    virtual bool IsHarvest(const Fall& fall) const; // it will pay by itself: several at once leave weather behind
    virtual const char* SoundOf(const std::vector<Fall>& falls) const;
    virtual void GiveSpecials(const std::vector<GardenTile*>& harvest);
    virtual std::string EntryOf(const GardenTile& tile) const;

    void GiveSpecial(GardenTile& tile, GardenAdditionType special);
    bool IsKnown(GardenAdditionType addition) const;
    bool IsBusy() const;
    bool HasSpecial() const;

    GardenController* garden = nullptr;

private:
    struct Anchor
    {
        int X, Y;
    };

    void OnLevelUpdate();
    void Clear();
    void PlaceStates();
    Anchor AnchorOf(const GardenPiece& piece) const;
    bool Fits(const GardenPiece& piece, Anchor at) const;
    void Harvest(const std::vector<Fall>& falls);
    GardenPiece* HeldPiece() const override; // the one that comes next
    void StartRays(bool isRainbow);
    const GardenStateTransition* UseOf(GardenAdditionType weather, const GardenTile* tile) const; // null where it does nothing
    Engine::Routine LetFall(float delay, GardenAdditionType first, GardenAdditionType second);

    std::vector<GardenTile*> tiles; // row after row; null where the bed has none
    int sizeX = 0, sizeY = 0;
    int specials = 0; // rain and sun that are still coming
    GardenRays* effectRays = nullptr;
};

}
