/*
 * Deals, saves, shows and drags a piece made of pooled cells. Build or Decode fills the grid, and
 * SetSize lays it out in a storage. While it is dragged, its parent is the board: OnDrag notes the
 * finger's place, Follow moves the piece there, and UpdateTileSize then sets out its cells. At the
 * end of a drag a storage or the bed takes the piece, or it glides home. The garden must be set
 * before anything asks for the board, and the storage before SetSize or GoHome.
 */
#include "garden/board/pieces/GardenPiece.h"

#include "engine/core/Random.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Touches.h"
#include "garden/GardenController.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/GardenBoardBorder.h"
#include "garden/board/pieces/GardenStorage.h"
#include "garden/board/pool/Pooler.h"
#include "garden/board/tiles/GardenTile.h"
#include "garden/board/tiles/GardenTileAddition.h"

#include <algorithm>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

GardenPiece* GardenPiece::Init(GardenController& controller, GardenPieceBuildType type)
{
    garden = &controller;
    // On the first level this replaces even SHOVEL and CUSTOM. A saved piece still comes out
    // right, because Decode clears whatever was dealt here.
    Build(garden->Level() == 1 ? GardenPieceBuildType::TUTORIAL : type);
    return this;
}

GardenBoard& GardenPiece::Board() const
{
    return *garden->board;
}

// ---- Dealing ----

// An empty grid for so many cells. They are put there from left to right, and from top to bottom.
static PieceGrid GridOf(int cells)
{
    // One cell gives a grid of 1 by 1, two give a row of 2 by 1, and three or four give 2 by 2;
    // with three, the place at the bottom right stays empty.
    return {std::min(cells, 2), cells > 2 ? 2 : 1, {}};
}

void GardenPiece::Build(GardenPieceBuildType type)
{
    // This also brings back a grid of one cell, on which the shovel and the tutorial rely when
    // they put theirs at 0, 0.
    Clear();
    switch (type)
    {
    case GardenPieceBuildType::RANDOM: return Deal();
    case GardenPieceBuildType::SHOVEL: return Put(0, 0, GardenAdditionType::SHOVEL);
    case GardenPieceBuildType::TUTORIAL: return DealTutorial();
    case GardenPieceBuildType::CUSTOM: return;
    }
}

void GardenPiece::Deal()
{
    const GardenLevel& level = *garden->model->level;
    GardenPieceType type = level.GetRandomPiece();
    // The number of the type plus one is the count of cells, so the order of GardenPieceType
    // matters here.
    tileCount = int(type) + 1;
    tiles = GridOf(tileCount);
    for (int i = 0; i < tileCount; ++i) Put(i % 2, i / 2, level.GetRandomAddition());
    if (type == GardenPieceType::TILE_2) rotation = Random::Shared().Range(0, 2);
    if (type == GardenPieceType::TILE_3) rotation = Random::Shared().Range(0, 4);
    // The cells change places in the grid itself, so nothing has to turn them when they are shown.
    // With three cells, one turn moves the empty place from the bottom right to the bottom left.
    for (int i = 0; i < rotation; ++i) tiles = tiles.Turned();
}

// The first level's pieces: one cell after the other, until something is ripe.
void GardenPiece::DealTutorial()
{
    struct Step
    {
        std::string_view State;  // when there is such a tile,
        GardenAdditionType Next; // it wants this
        bool IsShown;            // and the hand shows where
    };
    static constexpr Step Summer[] = {{"H3", GardenAdditionType::HIBISKUS, false},
                                      {"H2", GardenAdditionType::SUN, true},
                                      {"H1", GardenAdditionType::WATER, true},
                                      {"E", GardenAdditionType::HIBISKUS, true}};
    static constexpr Step Winter[] = {
        {"F1", GardenAdditionType::SUN, false}, {"H", GardenAdditionType::WORM, true}, {"L", GardenAdditionType::SUN, true}};

    const std::span<const Step> steps = garden->growth.IsWinter() ? std::span<const Step>(Winter) : std::span<const Step>(Summer);
    for (const Step& step : steps)
    {
        GardenTile* tile = Board().GetTileWithState(step.State);
        // The last step is dealt even if no tile has its state, so that the piece doesn't stay
        // empty for want of a match. There is then no tile for the hand to point at.
        if (!tile && &step != &steps.back()) continue;
        Put(0, 0, step.Next);
        if (!step.IsShown)
            garden->RemoveHand();
        else if (tile && garden->storageMain)
            garden->AnimateHand(*garden->storageMain->Object, *tile->Object);
        return;
    }
}

void GardenPiece::Put(int x, int y, GardenAdditionType type)
{
    const GardenAddition* addition = garden->growth.GetAddition(type);
    // An addition that is unknown or has no sprite leaves the place empty, as does a failed spawn;
    // whoever reads the grid must expect null.
    auto* cell = addition && addition->sprite ? Pooler::Spawn<GardenTileAddition>("GardenTileAddition", holder) : nullptr;
    tiles.At(x, y) = cell ? cell->Init(*addition, false) : nullptr;
}

void GardenPiece::Clear()
{
    for (GardenTileAddition* cell : tiles.Cells)
        if (cell) cell->Destroy();
    tiles = {};
    tileCount = 1;
    rotation = 0;
}

// ---- Saved games ----

std::vector<int> GardenPiece::Encode() const
{
    // Two cells give four numbers: 2, the rotation and two types. Three cells give six, because
    // the empty place of their grid is written too, as 0.
    std::vector<int> code{tileCount, rotation};
    for (int i = 0; i < tiles.Columns * tiles.Rows; ++i)
    {
        const GardenTileAddition* cell = tiles.Cells[size_t(i)];
        code.push_back(cell ? int(cell->Addition().type) : 0);
    }
    return code;
}

bool GardenPiece::Decode(std::span<const int> code)
{
    Clear();
    // The shortest code has three numbers: the count, the rotation and one cell.
    if (code.size() < 3 || code[0] < 1 || code[0] > 4) return false;
    tileCount = code[0];
    rotation = code[1];
    tiles = GridOf(tileCount);
    // Only a row of two changes its shape by turning; three and four cells keep their two by two.
    if (tileCount == 2 && rotation != 0) std::swap(tiles.Columns, tiles.Rows); // its cells are turned already
    bool isEmpty = true;
    for (int i = 0; i < tiles.Columns * tiles.Rows && size_t(i) + 2 < code.size(); ++i)
        if (int type = code[size_t(i) + 2])
        {
            Put(i % tiles.Columns, i / tiles.Columns, GardenAdditionType(type));
            isEmpty = isEmpty && !tiles.Cells[size_t(i)];
        }
    // A code whose cells all came out empty counts as damaged too.
    return !isEmpty;
}

// ---- Sizes ----

void GardenPiece::SetSize(Vec2 cell, bool showTileBack, bool iconSmall)
{
    // A tween left over from a drag would go on calling Follow, and pull the piece back to the
    // finger.
    tween.Kill();
    Dress(showTileBack, iconSmall);
    Vec2 slot = storage->Object->Size();
    Object->SetPosition({slot.X / 2, -slot.Y / 2});
    tileSize = {cell.X, cell.Y, 0};
    UpdateTileSize();
}

void GardenPiece::Dress(bool showTileBack, bool iconSmall)
{
    for (GardenTileAddition* tile : tiles.Cells)
    {
        if (!tile) continue;
        tile->background->SetEnabled(showTileBack);
        tile->SetSmallIcon(iconSmall);
    }
}

void GardenPiece::UpdateTileSize()
{
    constexpr float Margin = 2;
    const Vec2 cell{tileSize.X, tileSize.Y}, place = Object->Position();
    // The cells follow the slant of the bed only while a dragged piece is above the board's line;
    // elsewhere they form a plain grid.
    const bool isTilted = isDragged && place.Y > Board().Line();
    Object->SetSize({cell.X * float(tiles.Columns), cell.Y * float(tiles.Rows)});
    for (int y = 0; y < tiles.Rows; ++y)
        for (int x = 0; x < tiles.Columns; ++x)
        {
            GardenTileAddition* tile = tiles.At(x, y);
            if (!tile) continue;
            // Offsets run from the middle of the piece: with two columns of 40, the cells stand at
            // -20 and 20. The sign of Y is turned because rows count downwards.
            Vec2 offset{(float(x) + 0.5f - float(tiles.Columns) / 2) * cell.X, -(float(y) + 0.5f - float(tiles.Rows) / 2) * cell.Y};
            tile->Object->SetSize(cell - Vec2{Margin, Margin});
            // The bed's perspective applies to places on the board, so the piece's own place is
            // taken off again to get one relative to the piece.
            tile->Object->SetPosition(isTilted ? Board().FromPerspective(dragPositionPersp + offset) - place : offset);
        }
    if (isDragged) Board().border->SetPosition(place, dragPositionPersp, cell);
}

// ---- Drag ----

void GardenPiece::OnBeginDrag(PointerEvent& pointer)
{
    // A second finger can't take a piece that is already dragged, and the later events are checked
    // against the id kept here.
    if (pointer.Button != MouseButton::Left || isDragged || !storage || !garden->model->running) return;
    finger = pointer.Id;
    // The piece may still be gliding home from its last drag.
    Tweens::Kill(Object);
    Object->SetParent(Board().Object, true);
    Object->SetScale({1, 1});
    isDragged = true;
    // NONE differs from both zones, so the first OnDrag always sees a change and starts the tween
    // to the right size.
    piecePosition = PiecePosition::NONE;
    canvasGroup->CatchesInput = false;
    Board().border->Show(tiles);
}

void GardenPiece::OnDrag(PointerEvent& pointer)
{
    if (!isDragged || pointer.Id != finger) return;
    dragPosition = pointer.In(*Board().Object);
    const bool isOverBoard = dragPosition.Y > Board().Line();
    if (PiecePosition now = isOverBoard ? PiecePosition::BOARD : PiecePosition::STORAGE; now != piecePosition)
    {
        piecePosition = now;
        const Vec2 cell = isOverBoard ? Vec2{Board().tileSizeX, Board().tileSizeY} : garden->storageMain->iconSize;
        // For a finger, a piece of two rows with cells 50 high rises by 50 + 9 = 59; with a mouse
        // it isn't lifted.
        const float lift = isOverBoard && !Input::ByMouse ? cell.Y * float(tiles.Rows) * 0.5f + cell.Y * 0.18f : 0;
        // Starting from the size shown now avoids a jump when the finger crosses the line again
        // before the tween has ended.
        const Vec3 from = tileSize, to{cell.X, cell.Y, lift};
        Dress(!isOverBoard, !isOverBoard && storage->iconSmall);
        tween.Kill();
        tween = Tweens::Run(this, 0, 1, 0.5f,
                            {this,
                             [this, from, to](float way)
                             {
                                 auto between = [way](float a, float b) { return a + (b - a) * way; };
                                 tileSize = {between(from.X, to.X), between(from.Y, to.Y), between(from.Z, to.Z)};
                                 Follow();
                             }})
                    .SetEase(Ease::OutBack);
    }
    Follow();
}

void GardenPiece::Follow()
{
    // The order matters: the place on the bed comes from the lifted position, and UpdateTileSize
    // reads both.
    Object->SetPosition(dragPosition + Vec2{0, tileSize.Z});
    dragPositionPersp = Board().ToPerspective(Object->Position());
    UpdateTileSize();
    ShowWhether();
}

void GardenPiece::ShowWhether()
{
    const bool fits = Board().CanDrop(*this);
    fits ? Board().ShowAim(*this) : Board().ClearAim();
    // Red means that neither the bed nor a storage would take the piece here.
    Board().border->SetRed(!fits && std::ranges::none_of(garden->storage, [this](GardenStorage* slot) { return slot->CanDrop(*this); }));
}

void GardenPiece::StopDrag()
{
    // Destroy calls this whether or not a drag is on, so without one it must change nothing.
    if (!isDragged) return;
    isDragged = false;
    piecePosition = PiecePosition::NONE;
    tween.Kill();
    canvasGroup->CatchesInput = true;
    canvasGroup->Alpha = 1;
    Board().border->Hide();
    Board().ClearAim();
}

void GardenPiece::OnEndDrag(PointerEvent& pointer)
{
    if (!isDragged || pointer.Id != finger) return;
    // The position and the finger's place outlast this call, and the storages still need them to
    // judge the drop.
    StopDrag();
    if (!garden->model->running) return GoHome(); // the level ended under the finger
    // Storages are asked before the bed, so a slot wins where both would take the piece.
    for (GardenStorage* slot : garden->storage)
        if (slot->CanDrop(*this)) return slot->Drop(*this);
    if (Board().CanDrop(*this))
        Board().Drop(*this);
    else
        GoHome();
}

void GardenPiece::OnPointerLost(PointerEvent& pointer)
{
    if (!isDragged || pointer.Id != finger) return;
    StopDrag();
    GoHome();
}

void GardenPiece::GoHome()
{
    Object->SetParent(storage->Object, true);
    const Vec2 released = Object->Position();
    SetSize(storage->iconSize, true, storage->iconSmall);
    const Vec2 home = Object->Position();
    // SetSize has just put the piece in its place at once. That place is noted as the goal, and
    // the piece is set back to where it was let go, so that the move starts there.
    Object->SetPosition(released);
    Tweens::Move(Object, home, 0.4f).SetEase(Ease::OutQuad);
}

void GardenPiece::Destroy()
{
    // Stopping a drag reaches the board through the garden, so it comes before the garden is
    // forgotten. The storage isn't told: whoever destroys a held piece must also clear the
    // storage's item, as Forget does.
    if (garden) StopDrag();
    tween.Kill();
    Tweens::Kill(Object);
    storage = nullptr;
    Clear();
    garden = nullptr;
    Poolable::Destroy();
}

}
