#pragma once

#include "engine/core/Asked.h"

namespace ThornwakeIsland::Data
{
class Build;
class Forage;
}

// The potions that heal in a fight. They stand among the spots to gather at, and are sold where people build: these dials lie above
// the stories, and set here who answers for them.
namespace ThornwakeIsland::Potions
{

inline Engine::Asked<bool()> CanHeal; // the island has come so far
inline Engine::Asked<int()> Count;
inline Engine::Asked<Data::Forage*()> Current; // the one that is taken next
inline Engine::Asked<Data::Build*()> ForSale;  // the building that makes one

}
