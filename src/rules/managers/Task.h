#pragma once

#include "engine/core/Event.h"

namespace ThornwakeIsland::Data
{
class Location;
}

namespace ThornwakeIsland::Logic
{

// What people get done at a place.
enum class Task
{
    Run, // one run of work has ended: any at sites and buildings, and at forage spots those after which something is left
    Discovered,
    Built,
    Upgraded, // the place is the new building
    Consumed  // the last pearl or potion that lay there
};

inline Engine::Event<Task, Data::Location*> OnTask; // raised when it is done, before its results are given

}
