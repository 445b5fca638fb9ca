#pragma once

#include "services/social/FriendConnection.h"

#include <string>
#include <vector>

// The records that the server knows who tells where friends have been. They go there as a form's field "data", and come back as
// they are, both times as JSON.
namespace ThornwakeIsland::FriendsApi
{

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
    int error = 0; // the players count only without one
    std::vector<PlayerData> players;

    template<class Io> void Fields(Io& field)
    {
        field("error", error);
        field("players", players);
    }
};

}
