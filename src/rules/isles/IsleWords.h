#pragma once

#include "engine/core/Event.h"

// What rules tell of the isles off the coast. Their managers listen.
namespace ThornwakeIsland::Logic::Isles
{

inline Engine::Event<int> OnCastleStage; // the damsel's tower has come so far
inline Engine::Event<> OnQuarries;       // its quarries are known

}
