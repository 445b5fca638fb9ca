#pragma once

#include "content/records/places/Slot.h"

namespace ThornwakeIsland::Data
{

// The camp: a place for each building.
class Camp : public Base
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Camp");

    int NumOfHorizontalTiles = 0;
    int NumOfVerticalTiles = 0;
    float TileWidth = 0;
    float TileHeight = 0;
    Table<Text, CampSlot*> _LegacySlots = Table<Text, CampSlot*>::Empty();
    Table<Text, List<CampSlot*>> _LegacyTiers = Table<Text, List<CampSlot*>>::Empty();
    Table<int, Slot*> Slots = Table<int, Slot*>::Empty();               // by slot id
    Table<Text, List<Slot*>> Tiers = Table<Text, List<Slot*>>::Empty(); // the slots of each line of buildings
};

}
