#pragma once

#include <string>

// For developers: whom hunts would send as they are built in.
namespace ThornwakeIsland::GenerateEnemy
{

// One of each tier for every level up to 300, a line each.
std::string Table();

}
