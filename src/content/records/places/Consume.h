#pragma once

#include "content/records/places/Location.h"

namespace ThornwakeIsland::Data
{

class Item;

// A place to eat. May be in saved games; an update of the content drops it.
class Consume : public Location
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Consume");

    Data::Item* Item = nullptr;
};

}
