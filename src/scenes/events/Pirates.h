#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

// The pirates' ship, and when she comes or goes. Answers the sign that tells it.
Engine::Node* AddPirates(Engine::Node& map);

}
