#pragma once

#include "ui/stats/Stats.h"

namespace Engine
{
class Image;
}

namespace ThornwakeIsland::Data
{
class Build;
}

// What a building's card and the handle show alike.
namespace ThornwakeIsland::BuildRows
{

// Shows what the building still costs, a row for each item below the title; with three of them
// there is no room for the title. All of it goes when there is nothing to pay.
void ShowCosts(const Data::Build& build, Stats& rows, Engine::Node& title);

// Puts a building's picture into the middle of the window around it. When it is too high, its top is seen.
void FitPicture(Engine::Image& picture);

}
