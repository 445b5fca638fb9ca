#pragma once

#include "content/records/game/GameData.h"

#include <map>
#include <string>

namespace ThornwakeIsland
{

// What a player would miss: stocks, people and what they can do, places that are open, and how far work is there.
using Belongings = std::map<std::string, float>;

Belongings ListBelongings(const Data::GameData& game);

}
