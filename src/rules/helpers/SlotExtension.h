#pragma once

#include "content/records/places/Slot.h"

#include <vector>

namespace ThornwakeIsland::Data
{
class Map;
}

// Where sites and buildings stand. The content's map and camp have a slot for each of their own; friends' islands and hunts
// take a free one of the map. All else, and nothing at all, has no slot.
namespace ThornwakeIsland::Logic::SlotExtension
{

Data::SlotType GetSlotType(const Data::Base* object); // which slots it is looked up in

Data::Slot* GetSlotBySlotId(Data::Base* object);  // the one it last took
Data::Slot* GetSlotByOwnerId(Data::Base* object); // the one that the content keeps for it

bool HasSlot(Data::Base* object); // and nobody else has taken it since
bool IsOwner(const Data::Slot* slot, const Data::Base* object);
bool CanOwn(const Data::Slot* slot); // nobody has it

// Whoever had the slot before isn't asked. Nothing happens without one.
void SetOwner(Data::Slot* slot, Data::Base* object);

// Those that come and go stand in these. Nearer than the distance, in the order of the map.
std::vector<Data::Slot*> GetFreeSlotsAroundTarget(const Data::Map* map, const Data::Slot* target, float maxDistance);

}
