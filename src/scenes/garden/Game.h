#pragma once

#include "rules/garden/GardenTypes.h"

namespace Engine
{
class Node;
}

namespace ThornwakeIsland::Gardens
{

class GameGarden;

// A whole garden on top of that node, ready to be opened with Init: bed and slots, what is above and below them, and its notes.
GameGarden& AddGame(Engine::Node& parent, Season season);

}
