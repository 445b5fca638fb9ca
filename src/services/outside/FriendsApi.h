#pragma once

#include "services/outside/Answer.h"

#include <string>
#include <vector>

namespace ThornwakeIsland
{

// The networks that friends come from. Servers know them by these numbers.
enum class ConnectionType
{
    NONE,
    SOCIAL,
    GAME_SERVICES,
    PLATFORM_GAMES,
    MAKERS
};

// Knows where everybody has been: players tell it their places, and ask for those of their friends.
class FriendsApi
{
public:
    struct PlayerData
    {
        ConnectionType connection = ConnectionType::NONE;
        std::string connectionId;
        std::vector<std::string> locations;

        template<class Io> void Fields(Io& field)
        {
            field("connection", connection, 5);
            field("connectionId", connectionId);
            field("locations", locations);
        }
    };

    struct RequestData
    {
        std::string command; // "SAVE" or "LOAD"
        std::vector<PlayerData> players;

        template<class Io> void Fields(Io& field)
        {
            field("command", command);
            field("players", players);
        }
    };

    struct ResponseData
    {
        int error = 0; // if there is one, the players don't count
        std::vector<PlayerData> players;

        template<class Io> void Fields(Io& field)
        {
            field("error", error);
            field("players", players);
        }
    };

    virtual ~FriendsApi() = default;
    virtual void Ask(const RequestData& request, Answer<ResponseData> answer) = 0;
};

}
