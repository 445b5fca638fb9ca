/*
 * Brings newer levels into a garden and remembers them for later. The address from the settings
 * goes through IsNeeded, which compares it with the one noted in the preferences and looks whether
 * the cache holds text. Take then tidies the answer, hands it to the model and keeps it once the
 * model has accepted it. Address and file belong together, one pair for each season.
 */
#include "rules/garden/LevelDownload.h"

#include "content/reading/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "rules/garden/GardenModel.h"
#include "rules/settings/GlobalSettings.h"

#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

static std::string AddressKey(Season season)
{
    return season == Season::Winter ? "garden_winter_level_update_url" : "garden_level_update_url";
}

GardenSettings GardenSettings::ParseJson(std::string_view json)
{
    return {Data::Json::Read(json)["levelsUpdateUrl"].AsText()};
}

GardenSettings GardenSettings::Read(Season season)
{
    return ParseJson(GlobalSettings::GetString(season == Season::Winter ? "gardenWinterSettings" : "gardenSettings"));
}

std::string LevelDownload::CacheFile(Season season)
{
    return Files::Cache() + (season == Season::Winter ? "/garden_winter_levels.txt" : "/garden_levels.txt");
}

bool LevelDownload::IsNeeded(Season season, const std::string& url)
{
    std::string kept;
    // The cache is read only when the address matches; a file that can't be read or is empty then
    // calls for a download too.
    return !url.empty() && (Preferences::GetString(AddressKey(season)) != url || Files::Read(CacheFile(season), kept) || kept.empty());
}

WebRequest LevelDownload::Request(const std::string& url)
{
    return {.Url = url, .Seconds = 5, .MostBytes = 500'000};
}

static void Keep(Season season, const std::string& url, const std::string& levels)
{
    // The file goes first: if it can't be written, the new address isn't noted, and IsNeeded won't
    // take an older file for its levels.
    if (FileError error = Files::WriteWhole(LevelDownload::CacheFile(season), levels))
        return Log::Warn("Newer levels can't be kept: " + error.Words());
    Preferences::Set(AddressKey(season), url);
    Preferences::Save();
}

bool LevelDownload::Take(GardenModel& model, const std::string& url, const WebAnswer& answer)
{
    if (!answer.IsGood())
    {
        Log::Warn(fmt::format("Newer levels for the garden didn't come: {} {}", answer.Status, answer.Error));
        return false;
    }
    // Tidied before the model sees it, so the text that is kept is the very one the model
    // accepted.
    const std::string levels = LevelTable::Tidy(model.garden.season, answer.Bytes);
    if (!model.SetData(levels))
    {
        Log::Warn("What came from " + url + " has no levels for the garden");
        return false;
    }
    Keep(model.garden.season, url, levels);
    return true;
}

}
