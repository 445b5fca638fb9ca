#pragma once

#include "content/records/Base.h"

namespace ThornwakeIsland::Data
{

class Build;
class Explore;

// Kinds of slots, to be put together.
enum class SlotType : int32_t
{
    None = 0,
    Empty = 1,
    Fixed = 2,
    Dynamic = 4,
    Camp = 8,
    Explore = 16,
    Friend = 32,
    Enemy = 64,
    FixedEmpty = Fixed | Empty,
    DynamicEmpty = Dynamic | Empty,
};

// A place on the map or in the camp where one site or building is drawn.
class Slot : public Base
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Slot");

    float PosX = 0;
    float PosY = 0; // upwards, so negative
    float SizeX = 0;
    float SizeY = 0;
    int SlotId = 0;
    Base* Owner = nullptr; // what stands here: something that has a slot id
};

class MapSlot : public Slot
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("MapSlot");

    Explore* _LegacyExplore = nullptr;
};

class CampSlot : public Slot
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("CampSlot");

    Build* _LegacyBuild = nullptr;
};

// The slot id of a site, a building or a slot, to read and to change; null for all that can't stand in a slot.
int* SlotIdOf(Base* bindable);

}
