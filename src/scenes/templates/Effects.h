#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

class AnimationSequence;

// The layer above everything on which icons fly.
AnimationSequence& AddFlights(Engine::Node& root);

}
