#include "rules/garden/GardenSaveGame.h"

#include "content/reading/Json.h"
#include "engine/core/Log.h"

namespace ThornwakeIsland::Gardens
{

std::string GardenSaveGame::ToJson() const
{
    return Data::Json::Of(*this).Write();
}

std::optional<GardenSaveGame> GardenSaveGame::FromJson(std::string_view text, Season season)
{
    GardenSaveGame save{.season = season};
    if (text.empty()) return std::nullopt;
    if (Data::Json::Read(text).Into(save)) return save;
    Engine::Log::Error("A saved garden can't be read");
    return std::nullopt;
}

}
