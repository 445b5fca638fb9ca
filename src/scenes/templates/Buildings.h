#pragma once

#include "engine/core/Maths.h"

namespace Engine
{
class Image;
class Node;
}

namespace ThornwakeIsland
{

// The picture of the camp, along the lower edge of the screen; on tall ones there is sky above it.
Engine::Node& AddCampPicture(Engine::Node& screen);

// The figures of a building, side by side: how far it is, and what it costs, each in half of that width. The first half takes
// all of it when there is nothing to pay.
struct BuildingFigures
{
    Engine::Node *Stats, *Costs, *CostTitle;
};
BuildingFigures AddFigures(Engine::Node& area);

// Where the picture of a building is seen, whatever its size. The place counts from the upper left corner, downwards.
Engine::Image& AddBuildingWindow(Engine::Node& parent, Engine::Vec2 place, Engine::Vec2 size);

}
