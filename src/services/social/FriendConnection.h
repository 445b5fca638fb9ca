#pragma once

#include "services/outside/FriendsApi.h"

#include <memory>
#include <string>
#include <vector>

namespace Engine
{
class PixelTexture;
}

namespace ThornwakeIsland
{

// Somebody whom the player knows from a network.
struct FriendConnection
{
    ConnectionType connection = ConnectionType::NONE;
    std::string connectionId;
    std::string name;                            // as they wrote it, so it needs Marks::Escape before it is shown
    std::string face;                            // the castaway who stands for them until there is a picture
    bool isThere = true;                         // false: the network doesn't list them any more
    std::string imageUrl;                        // empty when there is no picture
    std::shared_ptr<Engine::PixelTexture> image; // or null
    std::vector<std::string> locations;          // ids of the places that they have found
    std::string currentLocation;                 // where the map shows their island
};

}
