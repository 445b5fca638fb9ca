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
    Run, // each one of exploring and building; of gathering those that don't end it
    Discovered,
    Built,
    Upgraded, // to this building
    Consumed  // the last pearl or potion that lay there
};

inline Engine::Event<Task, Data::Location*> OnTask; // at the moment it is done, before anything comes of it

}
