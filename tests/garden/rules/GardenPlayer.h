#pragma once

#include "engine/core/Random.h"
#include "rules/garden/GardenLevel.h"

#include <algorithm>
#include <array>
#include <optional>
#include <unordered_map>
#include <vector>

namespace ThornwakeIsland::Gardens
{

// Plays a level without screen or time, by the rules of the garden. It is careful, not clever: each piece goes where it brings the
// goals furthest, and one that helps nowhere is put aside. It doesn't use weather, which only helps, and buys nothing.
class GardenPlayer
{
public:
    GardenPlayer(const Growth& garden, GardenLevel& level) : garden(garden), level(level)
    {
        for (const GardenChain& chain : garden.chains)
            for (size_t i = 0; i < chain.states.size(); ++i)
                for (const GardenStateTransition& step : chain.states.back()->transitions)
                    if (!step.reward.empty())
                        stages[chain.states[i]] = {step.reward[0].produce, double(i + 1) / double(chain.states.size())};
        Lay();
        hasSide = level.level > garden.GetUnlockLevel(GardenFeature::STORAGE);
        main = Deal();
        for (int i = 0; garden.IsWinter() && i < 20 && !Best(main); ++i) main = Deal();
    }

    EndGameType Play()
    {
        while (!level.IsGoalAchieved())
        {
            if (!level.HasMoves()) return EndGameType::NO_MOVES;
            std::optional<Place> ofMain = Best(main), ofSide = Best(side);
            const bool takesSide = ofSide && (!ofMain || ofSide->Gain > ofMain->Gain);
            const std::optional<Place>& best = takesSide ? ofSide : ofMain;
            if (hasSide && side.empty() && (best ? best->Gain < 0.2 : !garden.IsWinter()))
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
    struct Tile
    {
        const GardenState* State = nullptr; // null where there is no bed
        int Repeats = 0, Target = -1;
    };
    struct Cell
    {
        int X, Y;
        GardenAdditionType Addition;
    };
    using Piece = std::vector<Cell>;
    struct Place
    {
        int X, Y;
        double Gain;
    };
    struct Stage
    {
        GardenProduceType Produce;
        double Share;
    };

    void Lay()
    {
        std::vector<Tile*> free;
        for (int y = 0; y < level.sizeY(); ++y)
            for (int x = 0; x < level.sizeX; ++x)
            {
                Tile& tile = At(x, y);
                if (!level.HasTile(x, y)) continue;
                auto own = std::ranges::find_if(level.initialStates, [=](auto& entry) { return entry.x == x && entry.y == y; });
                tile.State = garden.GetState(garden.Ground());
                if (own == level.initialStates.end())
                    free.push_back(&tile);
                else
                    tile = Placed(*own);
            }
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
            for (Cell& cell : piece) cell = {height - 1 - cell.Y, cell.X, cell.Addition};
            std::swap(width, height);
        }
        return piece;
    }

    Tile& At(int x, int y) { return tiles[size_t(y * level.sizeX + x)]; }

    // The tile afterwards, and what it has paid.
    const GardenStateReward* Enter(Tile& tile, const GardenStateTransition& step, GardenAdditionType addition) const
    {
        if (&step == &garden.transitionNone) return nullptr;
        if (tile.State->id == GardenStateIds::KETTLE && addition != GardenAdditionType::SUN)
            tile.Repeats = std::max(tile.Repeats - 1, 0) - 1;
        if (step.state == tile.State->id)
            ++tile.Repeats;
        else
            tile = {garden.GetState(step.state)};
        const GardenStateTransition* pays = tile.State->GetAutoTransition(tile.Repeats, tile.Target);
        if (pays) tile = {garden.GetState(pays->state)};
        return pays && !pays->reward.empty() ? &pays->reward[0] : nullptr;
    }

    bool IsOpen(GardenProduceType produce) const
    {
        auto goal = std::ranges::find(level.goals, produce, &GardenLevelGoal::produce);
        return goal != level.goals.end() && goal->amount < goal->target;
    }

    double Value(const Tile& tile) const
    {
        using namespace GardenStateIds;
        const std::string& id = tile.State->id;
        if (id == VERMIN || IsTree(id)) return -3;
        if (id == KETTLE && garden.IsWinter()) return 2.0 * tile.Repeats / tile.State->GetLoopCount(tile.Target);
        if (auto stage = stages.find(tile.State); stage != stages.end())
            return stage->second.Share * (IsOpen(stage->second.Produce) ? 2 : IsOpen(GardenProduceType::POINT) ? 0.6 : -0.2);
        if (id == garden.Ground()) return 0;
        for (const GardenChain& chain : garden.chains)
            if (chain.sourceState == id && !chain.states.empty())
                if (IsOpen(stages.at(chain.states[0]).Produce) || IsOpen(GardenProduceType::POINT)) return id == HOLE ? 0.6 : 0;
        return id == HOLE ? -0.4 : -0.5 + 0.15 * tile.Repeats;
    }

    // What a piece brings there; none where it can't fall.
    std::optional<double> Gain(const Piece& piece, int left, int top)
    {
        double gain = 0;
        for (const Cell& cell : piece)
        {
            if (!level.HasTile(left + cell.X, top + cell.Y)) return std::nullopt;
            Tile tile = At(left + cell.X, top + cell.Y);
            const GardenStateTransition* step = tile.State->GetTransition(garden, cell.Addition, tile.Repeats, tile.Target);
            if (!step) return std::nullopt;
            const double before = Value(tile);
            const GardenStateReward* pays = Enter(tile, *step, cell.Addition);
            if (pays) gain += IsOpen(pays->produce) ? 3 : IsOpen(GardenProduceType::POINT) ? pays->points / 12.0 : 0;
            gain += (pays ? 0 : Value(tile)) - before;
        }
        return gain;
    }

    std::optional<Place> Best(const Piece& piece)
    {
        std::optional<Place> best;
        for (int y = 0; y < level.sizeY(); ++y)
            for (int x = 0; x < level.sizeX && !piece.empty(); ++x)
                if (std::optional<double> gain = Gain(piece, x, y); gain && (!best || *gain > best->Gain)) best = {x, y, *gain};
        return best;
    }

    void Drop(const Piece& piece, const Place& place)
    {
        for (const Cell& cell : piece)
        {
            Tile& tile = At(place.X + cell.X, place.Y + cell.Y);
            const GardenStateTransition* step = tile.State->GetTransition(garden, cell.Addition, tile.Repeats, tile.Target);
            if (const GardenStateReward* pays = Enter(tile, *step, cell.Addition))
                level.AddScore(pays->produce, pays->amount, pays->points);
        }
        level.AddMove();
        ++moves;
    }

    const Growth& garden;
    GardenLevel& level;
    std::unordered_map<const GardenState*, Stage> stages;
    std::array<Tile, 24> tiles;
    Piece main, side;
    bool hasSide = false;
    int moves = 0;
};

}
