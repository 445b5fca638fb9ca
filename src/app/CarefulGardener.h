#pragma once

#include "rules/garden/GardenLevel.h"

#include <algorithm>
#include <array>
#include <optional>
#include <unordered_map>
#include <vector>

namespace ThornwakeIsland::Gardens
{

// Chooses where to put a piece, as a careful but not clever player would: where it brings the goals furthest. Weather, which
// only helps, and whatever costs gems are left alone.
class CarefulGardener
{
public:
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
    static constexpr double Little = 0.2; // a gain for which a piece is rather put aside

    CarefulGardener(const Growth& garden, const GardenLevel& level) : garden(garden), level(level)
    {
        for (const GardenChain& chain : garden.chains)
            for (size_t i = 0; i < chain.states.size(); ++i)
                for (const GardenStateTransition& step : chain.states.back()->transitions)
                    if (!step.reward.empty())
                        stages[chain.states[i]] = {step.reward[0].produce, double(i + 1) / double(chain.states.size())};
    }

    // A tile of the bed, to be set before a piece is placed.
    Tile& At(int x, int y) { return tiles[size_t(y * level.sizeX + x)]; }

    // The best place for a piece; none when it fits nowhere.
    std::optional<Place> Best(const Piece& piece)
    {
        std::optional<Place> best;
        for (int y = 0; y < level.sizeY(); ++y)
            for (int x = 0; x < level.sizeX && !piece.empty(); ++x)
                if (std::optional<double> gain = Gain(piece, x, y); gain && (!best || *gain > best->Gain)) best = {x, y, *gain};
        return best;
    }

    // Changes a tile as a piece does, and answers what that pays; null when it pays nothing.
    const GardenStateReward* Enter(Tile& tile, const GardenStateTransition& step, GardenAdditionType addition) const
    {
        if (&step == &garden.transitionNone) return nullptr;
        if (tile.State->id == GardenStateIds::KETTLE && addition != GardenAdditionType::SUN)
            tile.Repeats = std::max(tile.Repeats - 1, 0) - 1;
        if (step.state == tile.State->id)
            ++tile.Repeats;
        else
            tile = {garden.GetState(step.state)};
        const GardenStateTransition* pays = tile.State->GetAutoTransition(garden, tile.Repeats, tile.Target);
        if (pays) tile = {garden.GetState(pays->state)};
        return pays && !pays->reward.empty() ? &pays->reward[0] : nullptr;
    }

private:
    struct Stage
    {
        GardenProduceType Produce;
        double Share;
    };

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

    const Growth& garden;
    const GardenLevel& level;
    std::unordered_map<const GardenState*, Stage> stages;
    std::array<Tile, 24> tiles;
};

}
