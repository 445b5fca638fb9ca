#pragma once

#include "engine/core/Maths.h"

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

// The round button that opens the settings, with its badge.
Engine::Node& AddSettingsKey(Engine::Node& screen, Engine::Vec2 place);

}
