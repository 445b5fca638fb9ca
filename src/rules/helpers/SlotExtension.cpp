#include "rules/helpers/SlotExtension.h"

#include "content/records/places/Build.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Map.h"
#include "content/store/Collection.h"

#include <cmath>

namespace ThornwakeIsland::Logic::SlotExtension
{

using Data::Collection;
using Data::Slot;
using Data::SlotType;

SlotType GetSlotType(const Data::Base* object)
{
    if (Is<Data::HuntExplore>(object)) return SlotType::Enemy;
    if (Is<Data::FriendExplore>(object)) return SlotType::Friend;
    if (Is<Data::Explore>(object)) return SlotType::Explore;
    return Is<Data::Build>(object) ? SlotType::Camp : SlotType::None;
}

// Null when nothing of this kind has places.
static const Table<int, Slot*>* SlotsOf(SlotType type)
{
    const Data::CookBook* content = Collection::CookBook();
    switch (type)
    {
    case SlotType::Camp: return &content->Camp->Slots;
    case SlotType::Explore: return &content->Map->FixedSlots;
    case SlotType::Friend:
    case SlotType::Enemy: return &content->Map->DynamicSlots;
    default: return nullptr;
    }
}

Slot* GetSlotBySlotId(const Data::Base* object)
{
    const auto* slots = SlotsOf(GetSlotType(object));
    return slots ? slots->Get(*Data::SlotIdOf(const_cast<Data::Base*>(object))) : nullptr;
}

Slot* GetSlotByOwnerId(const Data::Base* object)
{
    SlotType type = GetSlotType(object);
    if (type != SlotType::Camp && type != SlotType::Explore) return nullptr;
    if (const auto* slots = SlotsOf(type))
        for (const auto& [id, slot] : *slots)
            if (slot->Id == object->Id) return slot;
    return nullptr;
}

bool HasSlot(const Data::Base* object)
{
    return IsOwner(GetSlotBySlotId(object), object);
}

bool IsOwner(const Slot* slot, const Data::Base* object)
{
    return slot && object && slot->Owner == object;
}

bool CanOwn(const Slot* slot)
{
    return slot && !slot->Owner;
}

void SetOwner(Slot* slot, Data::Base* object)
{
    if (!slot) return;
    slot->Owner = object;
    if (int* slotId = Data::SlotIdOf(object)) *slotId = slot->SlotId;
}

void Release(const Data::Base* object)
{
    if (HasSlot(object)) GetSlotBySlotId(object)->Owner = nullptr;
}

void TakeAgain(Data::Base* object)
{
    if (Slot* before = GetSlotBySlotId(object); CanOwn(before)) SetOwner(before, object);
}

bool IsNear(const Slot* slot, const Slot* target, float maxDistance)
{
    return std::hypot(slot->PosX - target->PosX, slot->PosY - target->PosY) < maxDistance;
}

std::vector<Slot*> GetFreeSlotsAroundTarget(const Data::Map* map, const Slot* target, float maxDistance)
{
    std::vector<Slot*> free;
    for (const auto& [id, slot] : map->DynamicSlots)
        if (CanOwn(slot) && IsNear(slot, target, maxDistance)) free.push_back(slot);
    return free;
}

}
