#pragma once

#include <string>

namespace ThornwakeIsland
{

// The player's own ids, one for each network. Empty where the player isn't logged in.
struct MyConnections
{
    std::string facebookId;
    std::string gamecenterId;
    std::string googleplayId;
    std::string velmsbrookId;
};

}
