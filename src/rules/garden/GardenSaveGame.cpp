/*
 * Writes a garden's saved game as JSON, reads it back and lists it as text. The names in the JSON
 * come from Fields in the header, whereas ToString keeps a list of its own, so a new field has to
 * be entered in both to be seen in both.
 */
#include "rules/garden/GardenSaveGame.h"

#include "content/reading/Json.h"
#include "engine/core/Log.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace ThornwakeIsland::Gardens
{

std::string GardenSaveGame::ToJson() const
{
    return Data::Json::Of(*this).Write();
}

std::string GardenSaveGame::ToString() const
{
    std::string text = "[GardenSaveGame";
    auto add = [&text](std::string_view name, const auto& value) { text += fmt::format("\n\t{}: {}", name, value); };
    auto list = [](const std::vector<int>& numbers) { return fmt::format("{}", fmt::join(numbers, ",")); };
    const bool isWinter = season == Season::Winter;
    if (isWinter) add("groupId", groupId);
    add("levelId", levelId);
    add("moves", moves);
    add("cumuilativePoints", cumulativePoints);
    add("cumulativeMoves", cumulativeMoves);
    add("data", data);
    add("boardState", boardState);
    add("goals", list(goals));
    add("currentPiece", list(currentPiece));
    add("storagePiece", list(storagePiece));
    if (!isWinter)
    {
        add("specialBomb", specialBomb);
        add("specialFiveMoves", specialFiveMoves);
        add("specialDiscard", specialDiscard);
    }
    return text + "\n]";
}

std::optional<GardenSaveGame> GardenSaveGame::FromJson(std::string_view text, Season season)
{
    // Fields asks the season whether to read groupId or the boosters, and the season isn't stored,
    // so it has to be set before Into runs.
    GardenSaveGame save{.season = season};
    // Having nothing saved is no error: an empty text returns before the log is reached.
    if (text.empty()) return std::nullopt;
    if (Data::Json::Read(text).Into(save)) return save;
    Engine::Log::Error("A saved garden can't be read");
    return std::nullopt;
}

}
