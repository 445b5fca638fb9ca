#pragma once

#include "garden/board/pool/Pooler.h"
#include "rules/garden/GardenTypes.h"

namespace Engine
{
class Image;
}

namespace ThornwakeIsland::Gardens
{

class GardenButton;
class GardenController;

// What a garden is played with, in a box of 280 by 480 whose middle is that of the panel: the picture of the garden with its bed, and
// the slots below. They stand in the order in which they are drawn; the air comes above everything that is harvested into.
// The controller gets to know them; the answer is the picture.
Engine::Image& AddBed(Engine::Node& panel, GardenController& garden);
void AddAir(Engine::Node& panel, GardenController& garden);

// Help for gems, with its picture.
GardenButton& AddBooster(Engine::Node& parent, const char* name, const char* icon, Engine::Vec2 place);

// Everything that a bed and its air spawn.
std::vector<PoolDefinition> BedPools();

}
