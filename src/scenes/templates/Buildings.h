#pragma once

#include "engine/core/Maths.h"

namespace Engine
{
class Image;
class Node;
}

namespace ThornwakeIsland
{

// Buildings as they stand in the camp, and the cards of those that are still to be built.
void RegisterBuildings();

// Where the picture of a building is seen, whatever its size. The place is that of the upper left corner.
Engine::Image& AddBuildingWindow(Engine::Node& parent, Engine::Vec2 place, Engine::Vec2 size);

}
