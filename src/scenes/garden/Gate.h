#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

// The garden's gate in the picture of the camp. The canvas tells how much of that is seen.
void AddGardenGate(Engine::Node& canvas, Engine::Node& camp);

}
