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
class TimeStatView;

// Where the figures of a card or a handle stand: in a column, each as wide as that.
Engine::Node& AddStats(Engine::Node& parent, Engine::Vec2 place, float width);

// What is left of a time: a line at the foot of a node, so far from its edges, with steam in it while that goes faster.
void AddTimeLine(Engine::Node& node, TimeStatView& view, float left, float right, float above = 0);

// How many people are at a place: a badge for its card or handle.
PeopleStatView& AddPeopleCounter(Engine::Node& parent, Engine::Vec2 place);

// The parts that a place asks for, in a row of slots.
LocationPartsView& AddParts(Engine::Node& parent, Engine::Vec2 place, float side = 22, int columns = 4);

// The parts that the player has, in a row.
PartsListView& AddPartsList(Engine::Node& parent, Engine::Vec2 place);

}
