#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

// The sky over the camp, for the winged things that cross it.
void AddCupids(Engine::Node& screen);

}
