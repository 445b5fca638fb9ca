#include "garden/board/WinterGardenBoard.h"

#include "garden/GardenController.h"
#include "garden/board/pieces/GardenStorage.h"
#include "garden/board/tiles/GardenTile.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

using enum GardenAdditionType;

bool WinterGardenBoard::Accepts(const GardenTile& tile, GardenAdditionType addition) const
{
    return !tile.InTransition() && GardenBoard::Accepts(tile, addition);
}

// A kettle counts how often it comes back to its state, also after what it doesn't like. Then two are taken off first, so it loses one.
void WinterGardenBoard::Apply(const Fall& fall)
{
    GardenTile& tile = *fall.Tile;
    if (tile.state->id == GardenStateIds::KETTLE && fall.Addition != SUN) tile.stateRepeats = std::max(tile.stateRepeats - 1, 0) - 1;
    GardenBoard::Apply(fall);
}

bool WinterGardenBoard::IsHarvest(const Fall& fall) const
{
    return fall.Transition->spawnSpecial;
}

const char* WinterGardenBoard::SoundOf(const std::vector<Fall>& falls) const
{
    bool splashes = std::ranges::any_of(falls, [](const Fall& fall) { return fall.Tile->state->id.starts_with('H'); });
    return splashes ? "winter_splash" : "winter_drop";
}

void WinterGardenBoard::GiveSpecials(const std::vector<GardenTile*>& harvest)
{
    if (IsKnown(SPECIAL_RAINBOW)) GiveSpecial(*harvest[0], SPECIAL_RAINBOW);
}

std::string WinterGardenBoard::EntryOf(const GardenTile& tile) const
{
    if (tile.stateRepeatsTarget < 0) return tile.Kept().id;
    if (tile.stateRepeatsTarget == 0) return fmt::format("{}:{}", tile.state->id, tile.stateRepeats);
    return fmt::format("{}:{}:{}", tile.state->id, tile.stateRepeats, tile.stateRepeatsTarget);
}

EndGameType WinterGardenBoard::IsEndGame() const
{
    if (IsBusy()) return EndGameType::NO_END;
    const GardenLevel& level = *garden->model->level;
    if (level.IsGoalAchieved()) return EndGameType::WIN;
    if (!level.HasMoves()) return specialsUseMoves || !HasSpecial() ? EndGameType::NO_MOVES : EndGameType::NO_END;
    const bool goesOn = HasSpecial() || std::ranges::any_of(garden->storage, [this](const GardenStorage* slot)
                                                            { return slot->Activated() && slot->item && CanDropAnywhere(*slot->item); });
    return goesOn ? EndGameType::NO_END : EndGameType::NO_SPACE;
}

}
