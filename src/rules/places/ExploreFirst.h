#pragma once

#include <string>
#include <string_view>

namespace ThornwakeIsland::Logic
{

// "Explore Sugar Palms first.": what leads to something that the player sees already. Empty when there is no such place.
std::string ExploreFirst(std::string_view place);

}
