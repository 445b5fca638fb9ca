#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

// The garden puzzle in saved games that have no text of it. An update takes over the level.
class GardenData : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("GardenData");

    int LevelId = 0;
    int Moves = 0;
    int CumulativePoints = 0;
    int CumulativeMoves = 0;
    Text BoardState;
    Text Data;
    List<int> Goals;
    List<int> CurrentPiece;
    List<int> StoragePiece;
    Text GroupId;
};

}
