#include "services/social/FriendsApi.h"

#include <nlohmann/json.hpp>

namespace ThornwakeIsland::FriendsApi
{

using Json = nlohmann::ordered_json;

std::string Request(std::string_view command, const std::vector<PlayerData>& players)
{
    Json list = Json::array();
    for (const PlayerData& player : players)
        list.push_back({{"connection", int(player.connection)}, {"connectionId", player.connectionId}, {"locations", player.locations}});
    return Json{{"command", command}, {"players", list}}.dump(-1, ' ', false, Json::error_handler_t::replace);
}

static std::string Text(const Json& object, const char* name)
{
    auto found = object.find(name);
    return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

static int Number(const Json& object, const char* name)
{
    auto found = object.find(name);
    return found != object.end() && found->is_number_integer() ? found->get<int>() : 0;
}

std::optional<ResponseData> Read(const std::string& answer)
{
    Json json = Json::parse(answer, nullptr, false);
    if (!json.is_object()) return {};
    ResponseData response{.error = Number(json, "error"), .players = {}};
    auto players = json.find("players");
    if (players == json.end() || !players->is_array()) return response;
    for (const Json& entry : *players)
    {
        if (!entry.is_object()) continue;
        PlayerData player{ConnectionType(Number(entry, "connection")), Text(entry, "connectionId"), {}};
        if (auto places = entry.find("locations"); places != entry.end() && places->is_array())
            for (const Json& place : *places)
                if (place.is_string()) player.locations.push_back(place.get<std::string>());
        response.players.push_back(std::move(player));
    }
    return response;
}

}
