#pragma once

#include "content/records/places/Location.h"

namespace ThornwakeIsland::Data
{

enum class LaborType : int32_t
{
    Resource,
    Bird, // a bird cage; produces nothing
    Mech, // a mech's crew; produces nothing
};

// A building where people produce for as long as they stay.
class Labor : public Location
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Labor");

    Data::ItemModifier* ItemModifier = nullptr; // its item is the product
    int Level = 0;
    int Slots = 0;          // places that its view shows
    float BaseFactor = 0;   // produced in an hour when anybody works
    float SkillFactor = 0;  // and for each point of forage skill
    bool Unlimited = false; // any number of people may work here
    int Limit = 0;          // else so many
    LaborType Type = LaborType::Resource;
};

}
