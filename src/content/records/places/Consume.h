#pragma once

#include "content/records/places/Location.h"

namespace ThornwakeIsland::Data
{

class Item;

// A spot of older games where people ate.
class Consume : public Location
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Consume");

    Data::Item* Item = nullptr;
};

}
