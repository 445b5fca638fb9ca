#pragma once

namespace ThornwakeIsland
{

// The markers of places on the map.
void RegisterMap();

}
