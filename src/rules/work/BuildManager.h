#pragma once

namespace ThornwakeIsland::Data
{
class Build;
}

// The work at buildings.
namespace ThornwakeIsland::Logic::BuildManager
{

// Puts a building's next form in its place. The old one is locked and counts as built.
void Upgrade(Data::Build* from, Data::Build* to);

}
