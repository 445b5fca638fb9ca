#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Engine
{
class PixelTexture;
}

namespace ThornwakeIsland
{

// The networks that friends come from. Servers know the numbers.
enum class ConnectionType
{
    NONE,
    FACEBOOK,
    GAMECENTER,
    GOOGLEPLAY,
    VELMSBROOK
};

// Somebody whom the player knows from a network.
struct FriendConnection
{
    ConnectionType connection = ConnectionType::NONE;
    std::string connectionId;
    std::string name;
    std::string imageUrl;                        // empty when there is no picture
    std::shared_ptr<Engine::PixelTexture> image; // or null
    std::vector<std::string> locations;          // ids of the places that they have found
    std::string currentLocation;                 // where the map shows their island
};

}
