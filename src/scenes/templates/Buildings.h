#pragma once

namespace ThornwakeIsland
{

// Buildings as they stand in the camp.
void RegisterBuildings();

}
