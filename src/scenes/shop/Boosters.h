#pragma once

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

class CampView;

// What comes and goes in the camp and helps those who tap it: the steam engine, a postcard on its parachute, and a bottle in the
// water.
void AddBoosters(Engine::Node& canvas, Engine::Node& island, CampView& camp);

}
