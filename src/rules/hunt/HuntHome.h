#pragma once

#include <string_view>
#include <vector>

namespace ThornwakeIsland::Data
{
class HuntExplore;
class Slot;
}

// Where somebody large is at home for as long as they are hunted: a place on the map that comes and goes with them.
namespace ThornwakeIsland::Logic::HuntHome
{

std::vector<Data::Slot*> FreePlaces(); // near those that the player has found

Data::HuntExplore* Make(std::string_view enemy); // lies nowhere yet
void Remove(Data::HuntExplore* home);            // with its stories. Whoever is there comes back

}
