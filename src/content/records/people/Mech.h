#pragma once

#include "content/records/people/Person.h"

namespace ThornwakeIsland::Data
{

class Item;

// A machine that is as able as its crew and what is built into it.
class Mech : public Person
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Mech");

    List<Item*> Items;
    List<Person*> Crew;
};

}
