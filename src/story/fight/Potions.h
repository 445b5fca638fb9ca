#pragma once

#include "engine/core/Asked.h"

namespace ThornwakeIsland::Data
{
class Build;
class Forage;
}

// The potions that heal in a fight. They stand among the spots to gather at, and are sold where
// people build. Those dials lie in a higher room, and put their answers in here.
namespace ThornwakeIsland::Potions
{

inline Engine::Asked<bool()> CanHeal; // whether this island has potions already
inline Engine::Asked<int()> Count;
inline Engine::Asked<Data::Forage*()> Current; // the one that is taken next
inline Engine::Asked<Data::Build*()> ForSale;  // the building that makes one

}
