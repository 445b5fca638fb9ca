/*
 * Plays a level to its end with plain data instead of nodes. The constructor lays the tiles, finds
 * out whether there is a side slot and deals the first piece. Play then asks the gardener for the
 * best place of either piece, drops one or puts it aside, and goes on until the goal is reached or
 * nothing more can be done. Score and moves go into the level that was handed in, which must
 * outlive the player.
 */
#pragma once

#include "app/CarefulGardener.h"
#include "engine/core/Random.h"

#include <utility>

namespace ThornwakeIsland::Gardens
{

// Plays a level without screen or time, by the rules of the garden. What helps nowhere is put aside.
class GardenPlayer
{
public:
    GardenPlayer(const Growth& garden, GardenLevel& level) : garden(garden), level(level), gardener(garden, level)
    {
        Lay();
        hasSide = level.level > garden.GetUnlockLevel(GardenFeature::STORAGE);
        main = Deal();
        // In winter a first piece that fits nowhere would end the game at once, as Play doesn't
        // put such a piece aside then. So it is dealt anew, up to 20 times.
        for (int i = 0; garden.IsWinter() && i < 20 && !gardener.Best(main); ++i) main = Deal();
    }

    EndGameType Play()
    {
        while (!level.IsGoalAchieved())
        {
            if (!level.HasMoves()) return EndGameType::NO_MOVES;
            std::optional<Place> ofMain = gardener.Best(main), ofSide = gardener.Best(side);
            // With equal gains the main piece goes first.
            const bool takesSide = ofSide && (!ofMain || ofSide->Gain > ofMain->Gain);
            const std::optional<Place>& best = takesSide ? ofSide : ofMain;
            // A poor move is put off while the side is free. With no place at all summer puts the
            // piece aside too, but winter falls through to NO_SPACE.
            if (hasSide && side.empty() && (best ? best->Gain < CarefulGardener::Little : !garden.IsWinter()))
            {
                side = std::exchange(main, Deal());
                continue;
            }
            if (!best) return EndGameType::NO_SPACE;
            Drop(takesSide ? side : main, *best);
            if (takesSide)
                side.clear();
            else
                main = Deal();
        }
        return EndGameType::WIN;
    }

    int Moves() const { return moves; }

private:
    using Tile = CarefulGardener::Tile;
    using Cell = CarefulGardener::Cell;
    using Piece = CarefulGardener::Piece;
    using Place = CarefulGardener::Place;

    void Lay()
    {
        std::vector<Tile*> free;
        for (int y = 0; y < level.sizeY(); ++y)
            for (int x = 0; x < level.sizeX; ++x)
            {
                Tile& tile = gardener.At(x, y);
                if (!level.HasTile(x, y)) continue;
                auto own = std::ranges::find_if(level.initialStates, [=](auto& entry) { return entry.x == x && entry.y == y; });
                tile.State = garden.GetState(garden.Ground());
                if (own == level.initialStates.end())
                    free.push_back(&tile);
                else
                    tile = Placed(*own);
            }
        // Entries with x below 0 have no place of their own. They take theirs from the end of this
        // shuffled list, and no place twice.
        for (size_t i = 0; i < free.size(); ++i) std::swap(free[i], free[size_t(Engine::Random::Shared().Range(int(i), int(free.size())))]);
        for (const GardenLevelState& entry : level.initialStates)
            for (int i = 0; entry.x < 0 && i < entry.amount && !free.empty(); ++i, free.pop_back()) *free.back() = Placed(entry);
    }

    Tile Placed(const GardenLevelState& entry) const { return {garden.GetState(entry.state), 0, entry.value > 0 ? entry.value : -1}; }

    Piece Deal() const
    {
        const int count = int(level.GetRandomPiece()) + 1;
        Piece piece;
        for (int i = 0; i < count; ++i) piece.push_back({i % 2, i / 2, level.GetRandomAddition()});
        int height = count > 2 ? 2 : 1, width = count > 1 ? 2 : 1;
        for (int turns = Engine::Random::Shared().Range(0, count == 2 ? 2 : count == 3 ? 4 : 1); turns > 0; --turns)
        {
            // A quarter turn: of three cells, 0,0 and 1,0 and 0,1 become 1,0 and 1,1 and 0,0.
            // Width and height change places afterwards, so the next turn reckons with the right
            // height.
            for (Cell& cell : piece) cell = {height - 1 - cell.Y, cell.X, cell.Addition};
            std::swap(width, height);
        }
        return piece;
    }

    void Drop(const Piece& piece, const Place& place)
    {
        for (const Cell& cell : piece)
        {
            Tile& tile = gardener.At(place.X + cell.X, place.Y + cell.Y);
            // The step is used without a check, so the place has to come from Best, for this very
            // piece and the tiles as they are now.
            const GardenStateTransition* step = tile.State->GetTransition(garden, cell.Addition, tile.Repeats, tile.Target);
            if (const GardenStateReward* pays = gardener.Enter(tile, *step, cell.Addition))
                level.AddScore(pays->produce, pays->amount, pays->points);
        }
        level.AddMove();
        ++moves;
    }

    const Growth& garden;
    GardenLevel& level;
    CarefulGardener gardener;
    Piece main, side;
    bool hasSide = false;
    int moves = 0;
};

}
