#pragma once

#include "content/records/places/Slot.h"

#include <vector>

namespace ThornwakeIsland::Data
{
class Map;
}

// Where buildings stand in the camp and sites lie on the map. Places are the content's; whoever takes one is written down there,
// and remembers its number. Whatever can't stand anywhere has no place.
namespace ThornwakeIsland::Logic::SlotExtension
{

// Camp for buildings, Explore for the map's own sites; Friend and Enemy for islands and hunts that take a free place.
Data::SlotType GetSlotType(const Data::Base* object);

Data::Slot* GetSlotBySlotId(const Data::Base* object);  // the place it last took, or null
Data::Slot* GetSlotByOwnerId(const Data::Base* object); // the place that the content made for it, or null

bool HasSlot(const Data::Base* object); // the object still stands at the place that it last took
bool IsOwner(const Data::Slot* slot, const Data::Base* object);
bool CanOwn(const Data::Slot* slot); // nobody stands there
void SetOwner(Data::Slot* slot, Data::Base* object);
void Release(const Data::Base* object); // the object's place is free again

// After a game was loaded: the object takes its place again, unless somebody else stands there or newer content has no such place.
void TakeAgain(Data::Base* object);

bool IsNear(const Data::Slot* slot, const Data::Slot* target, float maxDistance); // whether one place lies nearer to the other than this

// Free places of the map nearer than this to another one.
std::vector<Data::Slot*> GetFreeSlotsAroundTarget(const Data::Map* map, const Data::Slot* target, float maxDistance);

}
