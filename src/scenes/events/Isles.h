#pragma once

#include <vector>

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

// The isles off the coast. They come to the map by themselves, each when its time has come. Answers
// their signs, which keep their size while the map grows and shrinks.
std::vector<Engine::Node*> AddIsles(Engine::Node& map);

}
