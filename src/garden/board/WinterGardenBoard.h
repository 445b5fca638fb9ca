#pragma once

#include "garden/board/GardenBoard.h"

namespace ThornwakeIsland::Gardens
{

// The bed on the ice. Busy tiles take nothing, harvests bring a rainbow, kettles are set back by what they don't like, and a free
// storage doesn't keep a level open.
class WinterGardenBoard : public GardenBoard
{
public:
    float Line() const override { return -305; }
    EndGameType IsEndGame() const override;

protected:
    bool Accepts(const GardenTile& tile, GardenAdditionType addition) const override;
    void Apply(const Fall& fall) override;
    bool IsHarvest(const Fall& fall) const override;
    const char* SoundOf(const std::vector<Fall>& falls) const override;
    void GiveSpecials(const std::vector<GardenTile*>& harvest) override;
    std::string EntryOf(const GardenTile& tile) const override;
};

}
