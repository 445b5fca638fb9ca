#pragma once

#include "engine/core/Maths.h"

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

class LocationPartsView;
class PartsListView;
class PeopleStatView;

// Where the figures of a card or a handle stand: in a column, each as wide as that.
Engine::Node& AddStats(Engine::Node& parent, Engine::Vec2 place, float width);

// How many people are at a place: a badge for its card or handle.
PeopleStatView& AddPeopleCounter(Engine::Node& parent, Engine::Vec2 place);

// The parts that a place asks for, in a row of slots.
LocationPartsView& AddParts(Engine::Node& parent, Engine::Vec2 place, float side = 22, int columns = 4);

// The parts that the player has, in a row.
PartsListView& AddPartsList(Engine::Node& parent, Engine::Vec2 place);

}
