#pragma once

#include "engine/core/Maths.h"

namespace ThornwakeIsland::Gardens
{

// The bed leans back, so that its far end seems smaller. Both places count from its middle.
namespace BoardPerspective
{

Engine::Vec2 FromPerspective(Engine::Vec2 flat); // where a place of the bed is seen
Engine::Vec2 ToPerspective(Engine::Vec2 seen);

}

}
