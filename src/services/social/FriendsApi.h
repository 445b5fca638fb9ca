#pragma once

#include "services/social/FriendConnection.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The language of the server that knows where friends have been: a form with one field "data", and JSON in both directions.
namespace ThornwakeIsland::FriendsApi
{

struct PlayerData
{
    ConnectionType connection = ConnectionType::NONE;
    std::string connectionId;
    std::vector<std::string> locations;
};

struct ResponseData
{
    int error = 0; // the players count only without one
    std::vector<PlayerData> players;
};

std::string Request(std::string_view command, const std::vector<PlayerData>& players); // "SAVE" or "LOAD"

// None when it isn't such an answer. Players that make no sense are left out.
std::optional<ResponseData> Read(const std::string& answer);

}
