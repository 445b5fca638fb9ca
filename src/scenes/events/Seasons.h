#pragma once

#include <vector>

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

class CampView;

// What the seasons bring to the camp, below and above its buildings.
void AddCampSeasons(Engine::Node& island, CampView& camp);

// Their figures on the map, and signs that tell when they come and go. Answers the signs.
std::vector<Engine::Node*> AddMapSeasons(Engine::Node& map);

}
