#pragma once

namespace ThornwakeIsland
{

// The cards of castaways with what stands on them, and the bars and the figure for others who show people.
void RegisterPeople();

}
