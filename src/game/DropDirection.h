#pragma once

#include "engine/core/Maths.h"
#include "rules/managers/Refusal.h"

namespace ThornwakeIsland
{

// The dial that a card is held towards: the map above, foraging to the left, labour to the right, building below. None while
// it is nearer to its stack than the threshold. All in world units; the size is that of the stack's canvas, whose diagonals
// part the directions.
Logic::Dial DropDirection(Engine::Vec2 stack, Engine::Vec2 card, Engine::Vec2 canvas, float threshold);

}
