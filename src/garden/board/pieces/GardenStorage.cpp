/*
 * Holds at most one piece in a slot, and deals a new one whenever the main slot is emptied. Pieces
 * come in by AddTile, AddShovel, AddTileEncoded or a drop, and in each case Hold ties slot and
 * piece to each other. Init must come first, since dealing needs the garden, and a level must be
 * loaded as well.
 */
#include "garden/board/pieces/GardenStorage.h"

#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "garden/GardenController.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/pieces/GardenPiece.h"
#include "garden/board/pool/Pooler.h"

#include <algorithm>
#include <utility>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenStorage::Init(GardenController& controller)
{
    garden = &controller;
    SetActivated(activated);
    garden->model->OnLevelUpdate.Add(this, &GardenStorage::OnLevelUpdate);
    if (garden->growth.IsWinter() && isMain) garden->model->OnLevelStart.Add(this, &GardenStorage::OnLevelStart);
}

void GardenStorage::SetActivated(bool on)
{
    activated = on;
    background->Override = on ? nullptr : backDisabled;
    if (textDisabled) textDisabled->Object->SetActive(!on);
}

// ---- Pieces that come and go ----

bool GardenStorage::CanDrop(const GardenPiece& piece) const
{
    // A slot that holds a piece refuses it as well, so a piece let go over its own slot isn't
    // dropped there but can go home.
    if (!activated || isMain || item) return false;
    auto covers = [this](Vec2 place) { return Object->LocalRect().Contains(Object->ToLocal(garden->board->Object->ToWorld(place))); };
    // Both places are in the board's rectangle, so the piece must still be the board's child. A
    // lifted piece is away from the finger, and either of the two may hit the slot.
    return covers(piece.Object->Position()) || covers(piece.Finger());
}

void GardenStorage::Drop(GardenPiece& piece)
{
    if (!CanDrop(piece)) return;
    // Hold overwrites the piece's storage, so the old one is noted first. It is cleared
    // afterwards, and if it is the main one, it deals the next piece.
    GardenStorage* before = piece.storage;
    AddTile(&piece);
    if (before) before->ClearTile();
    garden->board->CheckEndGame();
}

void GardenStorage::AddTile(GardenPiece* piece)
{
    if (item || !garden) return;
    if (!piece) return Deal(GardenPieceBuildType::RANDOM);
    piece->Object->SetParent(Object, true);
    piece->Object->SetScale({1, 1});
    Hold(*piece);
}

void GardenStorage::AddShovel()
{
    // DiscardTile won't do here: the main slot would deal a random piece before the shovel.
    Forget();
    Deal(GardenPieceBuildType::SHOVEL);
}

void GardenStorage::Deal(GardenPieceBuildType type)
{
    if (!garden->model->level) return;
    auto* piece = Pooler::Spawn<GardenPiece>("GardenPiece", Object);
    if (piece) Hold(*piece->Init(*garden, type));
}

void GardenStorage::Hold(GardenPiece& piece)
{
    item = &piece;
    // SetSize centres the piece in its storage, so this must be set before it.
    piece.storage = this;
    piece.SetSize(iconSize, true, iconSmall);
}

void GardenStorage::AddTileEncoded(std::span<const int> code)
{
    if (code.empty() || !garden) return;
    Forget();
    auto* piece = Pooler::Spawn<GardenPiece>("GardenPiece", Object);
    if (!piece) return;
    if (piece->Init(*garden, GardenPieceBuildType::CUSTOM)->Decode(code)) return Hold(*piece);
    piece->Destroy(); // of a damaged game
    ClearTile();
}

void GardenStorage::ClearTile()
{
    item = nullptr;
    if (isMain) AddTile();
}

void GardenStorage::DiscardTile()
{
    Forget();
    ClearTile();
}

void GardenStorage::Forget()
{
    // The slot lets go of the piece before it is destroyed, so item never points at one that is
    // back in its pool.
    if (item) std::exchange(item, nullptr)->Destroy();
}

// ---- Levels ----

void GardenStorage::OnLevelUpdate()
{
    DiscardTile();
    if (!textDisabled) return;
    std::string words = garden->WhenUnlocked(GardenFeature::STORAGE);
    std::ranges::replace(words, '\n', ' ');
    textDisabled->SetText(words);
}

// A winter bed may have no room for the first piece.
void GardenStorage::OnLevelStart()
{
    if (!item) AddTile();
    // Each discard makes the main slot deal again. After 20 tries the last piece stays, whether it
    // fits or not.
    for (int i = 0; i < 20 && item && !garden->board->CanDropAnywhere(*item); ++i) DiscardTile();
}

void GardenStorage::Destroy()
{
    if (!garden) return;
    garden->model->OnLevelUpdate.RemoveAll(this);
    garden->model->OnLevelStart.RemoveAll(this);
    Forget();
    garden = nullptr;
}

}
