#include "garden/board/GardenBoard.h"

#include "content/reading/TakeUntil.h"
#include "engine/core/Random.h"
#include "engine/draw/Particles.h"
#include "engine/sound/Sound.h"
#include "garden/GardenController.h"
#include "garden/board/BoardPerspective.h"
#include "garden/board/GardenBoardBorder.h"
#include "garden/board/effects/GardenRays.h"
#include "garden/board/effects/ParticleView.h"
#include "garden/board/pieces/GardenPiece.h"
#include "garden/board/pieces/GardenStorage.h"
#include "garden/board/pool/Pooler.h"
#include "garden/board/tiles/GardenTile.h"
#include "garden/board/tiles/GardenTileAddition.h"
#include "rules/helpers/BaseExtension.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;
using enum GardenAdditionType;

void GardenBoard::Init(GardenController& controller)
{
    garden = &controller;
    border->board = this;
    border->Hide();
    garden->model->OnLevelUpdate.Add(this, &GardenBoard::OnLevelUpdate);
    garden->model->OnLevelStart.Add(this, &GardenBoard::CheckEndGame);
}

void GardenBoard::Destroy()
{
    if (!garden) return;
    StopRoutines();
    if (effectRays) std::exchange(effectRays, nullptr)->Destroy();
    border->Destroy();
    if (effectRain)
    {
        effectRain->Stop();
        effectRain->Clear();
    }
    garden->model->OnLevelUpdate.RemoveAll(this);
    garden->model->OnLevelStart.RemoveAll(this);
    if (garden->model->level) garden->model->level->OnScoreUpdate.RemoveAll(this);
    Clear();
    garden = nullptr;
}

// ---- The bed ----

void GardenBoard::Clear()
{
    for (GardenTile* tile : tiles)
        if (tile) tile->Destroy();
    tiles.clear();
}

void GardenBoard::OnLevelUpdate()
{
    StopRoutines();
    specials = 0;
    Clear();
    GardenLevel* level = garden->model->level.get();
    if (!level) return;
    level->OnScoreUpdate.Add(this, &GardenBoard::CheckEndGame);
    sizeX = level->sizeX;
    sizeY = level->sizeY();
    const GardenState& ground = *garden->growth.GetState(garden->growth.Ground());
    for (int y = 0; y < sizeY; ++y)
        for (int x = 0; x < sizeX; ++x)
        {
            auto* tile = level->HasTile(x, y) ? Pooler::Spawn<GardenTile>("GardenTile", Object) : nullptr;
            tiles.push_back(tile);
            if (!tile) continue;
            tile->Object->SetPosition(FromPerspective({(float(x) + 0.5f) * tileSizeX, -(float(y) + 0.5f) * tileSizeY}));
            tile->Init(*garden, ground);
        }
    PlaceStates();
}

void GardenBoard::PlaceStates()
{
    const GardenLevel& level = *garden->model->level;
    auto put = [this](GardenTile& tile, const GardenLevelState& entry)
    {
        if (const GardenState* state = garden->growth.GetState(entry.state)) tile.ResetBoard(*state, 0, entry.value > 0 ? entry.value : -1);
    };
    std::vector<GardenTile*> free;
    for (int i = 0; i < int(tiles.size()); ++i)
    {
        if (!tiles[size_t(i)]) continue;
        auto entry = std::ranges::find_if(level.initialStates, [&](auto& state) { return state.x == i % sizeX && state.y == i / sizeX; });
        if (entry == level.initialStates.end())
            free.push_back(tiles[size_t(i)]);
        else
            put(*tiles[size_t(i)], *entry);
    }
    if (level.level == 1) return; // the first level, a lesson, has no surprises
    Logic::BaseExtension::Shuffle(free);
    for (const GardenLevelState& entry : level.initialStates)
        for (int i = 0; entry.x < 0 && i < entry.amount && !free.empty(); ++i)
        {
            put(*free.back(), entry);
            free.pop_back();
        }
}

Vec2 GardenBoard::FromPerspective(Vec2 flat) const
{
    Vec2 half{float(sizeX) * tileSizeX / 2, -float(sizeY) * tileSizeY / 2};
    return middle + BoardPerspective::FromPerspective(flat - half);
}

Vec2 GardenBoard::ToPerspective(Vec2 seen) const
{
    Vec2 half{float(sizeX) * tileSizeX / 2, -float(sizeY) * tileSizeY / 2};
    return half + BoardPerspective::ToPerspective(seen - middle);
}

GardenTile* GardenBoard::GetTile(int x, int y) const
{
    return x >= 0 && y >= 0 && x < sizeX && y < sizeY && !tiles.empty() ? tiles[size_t(y * sizeX + x)] : nullptr;
}

GardenTile* GardenBoard::GetTileWithState(std::string_view state) const
{
    for (int x = 0; x < sizeX; ++x)
        for (int y = 0; y < sizeY; ++y)
            if (GardenTile* tile = GetTile(x, y); tile && tile->state->id == state) return tile;
    return nullptr;
}

// ---- Saved games ----

std::string GardenBoard::EntryOf(const GardenTile& tile) const
{
    return tile.stateRepeats > 0 ? fmt::format("{}:{}", tile.Kept().id, tile.stateRepeats) : tile.Kept().id;
}

std::string GardenBoard::Encode() const
{
    std::string state;
    for (const GardenTile* tile : tiles) state += (tile ? EntryOf(*tile) : "") + ',';
    if (!state.empty()) state.pop_back();
    return state;
}

void GardenBoard::Decode(std::string_view state)
{
    constexpr int Most = 99;
    for (GardenTile* tile : tiles)
    {
        if (state.empty()) return;
        std::string_view entry = Data::TakeUntil(state, ',');
        if (!tile || entry.empty()) continue;
        const GardenState* known = garden->growth.GetState(Data::TakeUntil(entry, ':'));
        if (!known) continue;
        int repeats = LevelTable::ParseInt(Season::Winter, Data::TakeUntil(entry, ':'), 0); // the season that takes numbers in any form
        int target = LevelTable::ParseInt(Season::Winter, Data::TakeUntil(entry, ':'), -1);
        tile->ResetBoard(*known, std::clamp(repeats, 0, Most), garden->growth.IsWinter() ? std::clamp(target, -1, Most) : -1);
    }
}

std::vector<GardenStateReward> GardenBoard::Owed() const
{
    std::vector<GardenStateReward> all;
    for (const GardenTile* tile : tiles)
        if (tile) std::ranges::copy(tile->Owed(), std::back_inserter(all));
    return all;
}

// ---- Whether a piece may fall ----

bool GardenBoard::Accepts(const GardenTile& tile, GardenAdditionType addition) const
{
    return tile.GetTransition(addition) != nullptr;
}

// The upper left corner of the piece, in places of the bed.
GardenBoard::Anchor GardenBoard::AnchorOf(const GardenPiece& piece) const
{
    const PieceGrid& cells = piece.Tiles();
    Vec2 center = piece.DragPositionPersp();
    return {int(Round((center.X - float(cells.Columns) * tileSizeX * 0.5f) / tileSizeX)),
            int(Round(-(center.Y + float(cells.Rows) * tileSizeY * 0.5f) / tileSizeY))};
}

bool GardenBoard::Fits(const GardenPiece& piece, Anchor at) const
{
    const PieceGrid& cells = piece.Tiles();
    if (at.X < 0 || at.Y < 0) return false;
    for (int y = 0; y < cells.Rows; ++y)
        for (int x = 0; x < cells.Columns; ++x)
        {
            const GardenTileAddition* cell = cells.At(x, y);
            const GardenTile* tile = cell ? GetTile(at.X + x, at.Y + y) : nullptr;
            if (cell && (!tile || !Accepts(*tile, cell->Addition().type))) return false;
        }
    return true;
}

bool GardenBoard::CanDropAnywhere(const GardenPiece& piece) const
{
    for (int x = 0; x < sizeX; ++x)
        for (int y = 0; y < sizeY; ++y)
            if (Fits(piece, {x, y})) return true;
    return false;
}

bool GardenBoard::CanDrop(const GardenPiece& piece) const
{
    const GardenLevel* level = garden->model->level.get();
    return level && level->HasMoves() && Fits(piece, AnchorOf(piece));
}

void GardenBoard::ShowAim(const GardenPiece& piece)
{
    const Anchor at = AnchorOf(piece);
    const PieceGrid& cells = piece.Tiles();
    for (int i = 0; i < int(tiles.size()); ++i)
    {
        if (!tiles[size_t(i)]) continue;
        const int x = i % sizeX - at.X, y = i / sizeX - at.Y;
        const GardenStateTransition* transition =
            cells.Has(x, y) ? tiles[size_t(i)]->GetTransition(cells.At(x, y)->Addition().type) : nullptr;
        tiles[size_t(i)]->SetIsAimedAt(cells.Has(x, y));
        tiles[size_t(i)]->SetHasAlert(transition && transition->state == GardenStateIds::VERMIN);
    }
}

void GardenBoard::ClearAim()
{
    for (GardenTile* tile : tiles)
    {
        if (!tile) continue;
        tile->SetIsAimedAt(false);
        tile->SetHasAlert(false);
    }
}

// ---- A piece that falls ----

void GardenBoard::Drop(GardenPiece& piece)
{
    if (!CanDrop(piece)) return;
    ClearAim();
    std::vector<Fall> falls;
    const Anchor at = AnchorOf(piece);
    const PieceGrid& cells = piece.Tiles();
    for (int y = 0; y < cells.Rows; ++y)
        for (int x = 0; x < cells.Columns; ++x)
        {
            GardenTile* tile = cells.At(x, y) ? GetTile(at.X + x, at.Y + y) : nullptr;
            if (!tile) continue;
            const GardenAdditionType addition = cells.At(x, y)->Addition().type;
            if (const GardenStateTransition* transition = tile->GetTransition(addition)) falls.push_back({tile, addition, transition});
        }
    const char* sound = SoundOf(falls);
    for (const Fall& fall : falls) Apply(fall);
    Harvest(falls);
    garden->model->AddMove();
    Sound::Play(sound);
    piece.storage->ClearTile();
    piece.Destroy();
    OnTileDrop.Raise();
    CheckEndGame();
}

void GardenBoard::Apply(const Fall& fall)
{
    fall.Tile->TransitionToState(*fall.Transition);
}

const char* GardenBoard::SoundOf(const std::vector<Fall>& falls) const
{
    const char* sound = "garden_generic";
    for (const Fall& fall : falls)
    {
        if (fall.Addition != SHOVEL) continue;
        if (fall.Tile->state->id == GardenStateIds::VERMIN) return "garden_squish";
        sound = "garden_spray";
    }
    return sound;
}

bool GardenBoard::IsHarvest(const Fall& fall) const
{
    if (fall.Transition == &garden->growth.transitionNone) return false;
    const GardenStateTransition* next = fall.Tile->state->GetAutoTransition();
    return next && !next->reward.empty();
}

// Several harvests at once are a feast.
void GardenBoard::Harvest(const std::vector<Fall>& falls)
{
    static constexpr const char* Feasts[] = {"garden_feast_2", "garden_feast_3", "garden_feast_4"};
    std::vector<GardenTile*> harvest;
    for (const Fall& fall : falls)
        if (IsHarvest(fall)) harvest.push_back(fall.Tile);
    if (harvest.size() < 2) return;
    Sound::Play(Feasts[std::min(harvest.size(), std::size(Feasts) + 1) - 2]);
    for (size_t i = 0; i < harvest.size(); ++i) harvest[i]->Celebrate(0.3f + 0.12f * float(i));
    GiveSpecials(harvest);
}

bool GardenBoard::IsKnown(GardenAdditionType addition) const
{
    return garden->IsKnown(garden->growth.GetAddition(addition));
}

void GardenBoard::GiveSpecials(const std::vector<GardenTile*>& harvest)
{
    std::vector<GardenAdditionType> candidates;
    if (harvest.size() > 2 && IsKnown(SPECIAL_RAINBOW))
        candidates = {SPECIAL_RAINBOW};
    else
        for (GardenAdditionType weather : {SPECIAL_RAIN, SPECIAL_SUN})
            if (IsKnown(weather)) candidates.push_back(weather);
    if (candidates.empty()) return;
    Logic::BaseExtension::Shuffle(candidates);
    GiveSpecial(*harvest[0], candidates[0]);
    if (harvest.size() == 4) GiveSpecial(*harvest[1], candidates[0]);
}

void GardenBoard::GiveSpecial(GardenTile& tile, GardenAdditionType special)
{
    garden->model->level->AddSpecial(special);
    tile.SetCustomAutoTransition(garden->growth.GetSpecialTransition(special));
}

// ---- The end of a level ----

bool GardenBoard::IsBusy() const
{
    return !garden || !garden->model->running || SpecialActivated() ||
           std::ranges::any_of(tiles, [](const GardenTile* tile) { return tile && tile->InTransition(); });
}

bool GardenBoard::HasSpecial() const
{
    return std::ranges::any_of(tiles, [](const GardenTile* tile) { return tile && GardenStateIds::IsSpecial(tile->state->id); });
}

EndGameType GardenBoard::IsEndGame() const
{
    if (IsBusy()) return EndGameType::NO_END;
    const GardenLevel& level = *garden->model->level;
    if (level.IsGoalAchieved()) return EndGameType::WIN;
    if (!level.HasMoves()) return HasSpecial() && !specialsUseMoves ? EndGameType::NO_END_HAS_SPECIAL : EndGameType::NO_MOVES;

    bool isFree = false, fitsAside = false;
    for (const GardenStorage* slot : garden->storage)
    {
        if (!slot->Activated()) continue;
        const bool fits = slot->item && CanDropAnywhere(*slot->item);
        if (fits && slot->isMain) return EndGameType::NO_END;
        fitsAside = fitsAside || fits;
        isFree = isFree || (!slot->item && !slot->isMain);
    }
    if (fitsAside) return EndGameType::NO_END_HAS_STORAGE;
    if (isFree) return EndGameType::NO_END_STORAGE_EMPTY;
    return HasSpecial() ? EndGameType::NO_END_HAS_SPECIAL : EndGameType::NO_SPACE;
}

void GardenBoard::CheckEndGame()
{
    if (!garden) return;
    switch (EndGameType end = IsEndGame())
    {
    case EndGameType::NO_END: return garden->TryCancelAllHighlights();
    case EndGameType::NO_END_HAS_SPECIAL: return garden->TryHighlightingSpecials();
    case EndGameType::NO_END_HAS_STORAGE: return garden->TryHighlightingUseStorage();
    case EndGameType::NO_END_STORAGE_EMPTY: return garden->TryHighlightingDragToStorage();
    default: garden->EndGame(end); return garden->TryCancelAllHighlights();
    }
}

// ---- Weather, and other help ----

void GardenBoard::SpecialRain()
{
    Sound::Play("garden_powerup_use");
    if (effectRain) effectRain->Play();
    Run(LetFall(1.5f, WATER, NONE));
}

void GardenBoard::SpecialSun()
{
    StartRays(false);
    Run(LetFall(1.5f, SUN, NONE));
}

void GardenBoard::SpecialRainbow()
{
    StartRays(true);
    Run(LetFall(1.5f, WATER, SUN));
}

void GardenBoard::StartRays(bool isRainbow)
{
    Sound::Play("garden_powerup_use");
    if (effectRays) effectRays->Destroy();
    effectRays = Pooler::Spawn<GardenRays>("GardenRays", garden->particles->holder);
    if (effectRays) isRainbow ? effectRays->InitRainbow() : effectRays->InitSun();
}

const GardenStateTransition* GardenBoard::UseOf(GardenAdditionType weather, const GardenTile* tile) const
{
    return tile && tile->state->id != garden->growth.Ground() ? tile->GetInherentTransition(weather) : nullptr;
}

bool GardenBoard::HasUseFor(GardenAdditionType weather) const
{
    return std::ranges::any_of(tiles, [=, this](const GardenTile* tile) { return UseOf(weather, tile) != nullptr; });
}

// Lets weather fall on everything that grows, where it does something.
Routine GardenBoard::LetFall(float delay, GardenAdditionType first, GardenAdditionType second)
{
    ++specials;
    co_await Wait(delay);
    --specials;
    for (int x = 0; x < sizeX; ++x)
        for (int y = 0; y < sizeY; ++y)
        {
            GardenTile* tile = GetTile(x, y);
            if (tile) tile->EndWeather();
            const GardenStateTransition* transition = UseOf(first, tile);
            if (!transition && second != NONE) transition = UseOf(second, tile);
            if (transition) tile->TransitionToState(*transition);
        }
    CheckEndGame();
}

void GardenBoard::RemoveVermin()
{
    for (GardenTile* tile : tiles)
        if (tile && tile->state->id == GardenStateIds::VERMIN) tile->TransitionToState(garden->growth.transitionShovel);
}

void GardenBoard::RemoveTrees()
{
    for (GardenTile* tile : tiles)
        if (tile && (tile->state->id == "T1" || tile->state->id == "T2")) tile->TransitionToState(garden->growth.transitionReset);
}

// ---- For developers ----

void GardenBoard::ResetTiles()
{
    for (GardenTile* tile : tiles)
        if (tile) tile->ResetBoard(*garden->growth.GetState(garden->growth.Ground()));
}

void GardenBoard::AddSpecialTile(GardenAdditionType weather, GardenTile& tile)
{
    if (const GardenStateTransition* transition = garden->growth.GetSpecialTransition(weather)) tile.TransitionToState(*transition);
}

GardenTile* GardenBoard::GetRandomTile() const
{
    std::vector<GardenTile*> all;
    for (int x = 0; x < sizeX - 1; ++x)
        for (int y = 0; y < sizeY - 1; ++y)
            if (GardenTile* tile = GetTile(x, y)) all.push_back(tile);
    return all.empty() ? nullptr : Random::Shared().OneOf(all);
}

GardenPiece* GardenBoard::HeldPiece() const
{
    return garden && garden->storageMain ? garden->storageMain->item : nullptr;
}

}
