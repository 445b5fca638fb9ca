#pragma once

#include "content/records/Base.h"

namespace ThornwakeIsland::Data
{

class Amount;
class Assignment;
class DescriptionInfo;
class Duration;
class IconInfo;
class ItemAmount;
class ItemModifier;
class Story;

// A place on the island where people can work.
class Location : public Base
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Location");

    Data::Assignment* Assignment = nullptr; // null while nobody is there
    Data::Amount* Amount = nullptr;         // full once the work is done
    Data::Duration* Duration = nullptr;     // of one cycle of work
    Data::DescriptionInfo* DescriptionInfo = nullptr;
    Data::IconInfo* IconInfo = nullptr;
    List<ItemAmount*> Cost = List<ItemAmount*>::Empty(); // to be paid before the work starts
    List<Story*> Stories = List<Story*>::Empty();        // waiting here
    List<ItemModifier*> DynamicCost;                     // what a changing cost is worked out from
};

}
