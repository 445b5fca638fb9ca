#pragma once

#include "content/records/places/Location.h"

namespace ThornwakeIsland::Data
{

// Where one person heals. Its id is the person's with "_rehab" behind it.
class Rehab : public Location
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Rehab");

    int DeathCounter = 0; // how often anybody had been sent to heal when this person last was
};

}
