#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

// The sky over the camp, for whatever crosses it.
void AddCupids(Engine::Node& screen);

}
