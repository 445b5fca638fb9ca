/*
 * Tries the kinds of record in turn; the pointer leads into the record itself, so it lasts no
 * longer than that does.
 */
#include "content/records/places/Slot.h"

#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"

namespace ThornwakeIsland::Data
{

int* SlotIdOf(Base* bindable)
{
    if (auto* explore = As<Explore>(bindable)) return &explore->SlotId;
    if (auto* build = As<Build>(bindable)) return &build->SlotId;
    if (auto* slot = As<Slot>(bindable)) return &slot->SlotId;
    return nullptr;
}

}
