#include "services/outside/Calendar.h"

#include "engine/core/Log.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <vector>

namespace ThornwakeIsland
{

using namespace Engine;
using Json = nlohmann::ordered_json;

static constexpr const char* Pattern = "dd/MM/yyyy HH:mm:ss";

// A season of one year.
struct Season
{
    std::string Name;
    DateTime Init, Start, End;
    std::vector<std::string> Monsters; // that are hunted while it lasts

    bool IsActive(DateTime now) const { return Start < now && now < End; }
};

struct Calendar::Pages
{
    Json All;

    std::vector<Season> Seasons(DateTime now) const;
};

Calendar::Calendar(std::string_view json) : pages(new Pages{Json::parse(json, nullptr, false)})
{
    if (!pages->All.is_object()) Log::Error("the calendar can't be read");
}

Calendar::~Calendar() = default;

// "20/10 12:00:00" in that year.
static DateTime DateIn(int year, const Json& season, const char* name)
{
    std::string text = season.value(name, "");
    return DateTime::Read(text.substr(0, 5) + fmt::format("/{:04}", year) + text.substr(5), Pattern).value_or(DateTime());
}

static Season SeasonOf(int year, const Json& season)
{
    DateTime init = DateIn(year, season, "init"), start = DateIn(year, season, "start"), end = DateIn(year, season, "end");
    if (end < init) end = DateIn(year + 1, season, "end");
    return {season.value("name", ""), init, start, end, season.value("monsters", std::vector<std::string>())};
}

// The latest of each that has shown itself. It stays until the next one does, so that its closing story is still told.
std::vector<Season> Calendar::Pages::Seasons(DateTime now) const
{
    std::vector<Season> seasons;
    for (const Json& season : All["liveEvents"])
    {
        Season latest = SeasonOf(now.Year(), season);
        seasons.push_back(latest.Init <= now ? latest : SeasonOf(now.Year() - 1, season));
    }
    return seasons;
}

static std::string LiveEvents(const std::vector<Season>& seasons)
{
    Json events = Json::array();
    for (const Season& season : seasons)
        events.push_back({{"name", season.Name},
                          {"init", season.Init.Write(Pattern)},
                          {"start", season.Start.Write(Pattern)},
                          {"end", season.End.Write(Pattern)},
                          {"state", ""},
                          {"reset", fmt::format("{}-{}", season.Name, season.Init.Year())}});
    return Json{{"events", events}}.dump();
}

// The day's number can be collected once.
static std::string DailyRewardData(DateTime now)
{
    int64_t day = (now - UnixEpoch).Ticks / TimeSpan::PerDay;
    return Json{{"timestamp", day}, {"start", day * TimeSpan::PerDay / TimeSpan::PerMillisecond}}.dump();
}

// The first visit that isn't over. Pirates only come again when the beginning has moved.
static void SetVisit(Json& pirates, DateTime now)
{
    Json& visit = pirates["Visit"];
    int64_t first = visit.value("_start", 0), every = visit.value("_delay", 0), length = visit.value("_duration", 0);
    int64_t minutes = (now - UnixEpoch).Ticks / TimeSpan::PerMinute;
    if (every > 0) visit["_start"] = first + (minutes - first - length + every) / every * every;
}

static void Release(Json& hunt, const std::vector<std::string>& monsters)
{
    constexpr int Often = 40;
    for (Json& enemy : hunt["Enemies"])
    {
        if (!std::ranges::count(monsters, enemy.value("Id", ""))) continue;
        enemy["MinLevel"] = 1;
        enemy["Chance"] = Often;
    }
}

Texts Calendar::At(DateTime utc) const
{
    Texts texts;
    if (!pages->All.is_object()) return texts;
    std::vector<Season> seasons = pages->Seasons(utc);
    texts["liveEvents"] = LiveEvents(seasons);
    texts["dailyRewardData"] = DailyRewardData(utc);
    for (const auto& [key, text] : pages->All["texts"].items())
    {
        Json today = text;
        if (key == "pirateSettings") SetVisit(today, utc);
        if (key == "huntSettings")
            for (const Season& season : seasons)
                if (season.IsActive(utc)) Release(today, season.Monsters);
        texts[key] = today.is_string() ? today.get<std::string>() : today.dump();
    }
    return texts;
}

}
