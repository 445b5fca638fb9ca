#pragma once

#include <string>

namespace ThornwakeIsland
{

// The player's own ids, one for each network. Empty where the player isn't logged in.
struct MyConnections
{
    std::string socialId;
    std::string gameServicesId;
    std::string platformGamesId;
    std::string makersId;
};

}
