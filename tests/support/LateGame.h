#pragma once

#include "content/records/game/GameData.h"

// A made-up game of somebody who has played for a year, on the current heap: 2,000 objects, records of all kinds, people at
// work everywhere, stories that are being told. Twice the size has twice of everything. Always the same.
ThornwakeIsland::Data::GameData* MakeLateGame(int size = 1);
