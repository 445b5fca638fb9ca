#pragma once

#include "content/records/places/Slot.h"

namespace ThornwakeIsland::Data
{

// The island map: places for its own sites, and free ones for what comes and goes.
class Map : public Base
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Map");

    int NumOfHorizontalTiles = 0;
    int NumOfVerticalTiles = 0;
    float TileWidth = 0;
    float TileHeight = 0;
    Table<Text, MapSlot*> _LegacySlots = Table<Text, MapSlot*>::Empty();
    Table<int, Slot*> FixedSlots = Table<int, Slot*>::Empty();   // by slot id
    Table<int, Slot*> DynamicSlots = Table<int, Slot*>::Empty(); // by slot id
};

}
