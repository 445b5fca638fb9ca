#pragma once

#include "garden/board/pool/Pooler.h"

namespace ThornwakeIsland::Gardens
{

class GameGarden;

// The notes that open over a garden, and what they are made of.
void AddNotes(Engine::Node& screen, GameGarden& garden);
std::vector<PoolDefinition> NotePools();

}
