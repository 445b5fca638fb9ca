#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

// The garden's gate in the picture of the camp.
void AddGardenGate(Engine::Node& camp);

}
