#pragma once

#include "content/records/places/Location.h"

namespace ThornwakeIsland::Data
{

// A spot where people gather, or pick up, one kind of item.
class Forage : public Location
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Forage");

    Data::ItemAmount* ItemAmount = nullptr; // what lies here
};

}
