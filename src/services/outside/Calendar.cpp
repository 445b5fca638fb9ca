#include "services/outside/Calendar.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Json;

static constexpr const char* Pattern = "dd/MM/yyyy HH:mm:ss";

// "20/10 12:00:00" in that year.
static DateTime DateIn(int year, const std::string& date)
{
    size_t blank = std::min(date.find(' '), date.size());
    return DateTime::Read(fmt::format("{}/{:04}{}", date.substr(0, blank), year, date.substr(blank)), Pattern).value_or(DateTime());
}

namespace
{

// What the calendar says of a season, and when it is in one year.
struct Season
{
    std::string Name;
    DateTime Init, Start, End;
    std::vector<std::string> Monsters; // that are hunted while it lasts

    Season(const Json& season, int year)
        : Name(season["name"].AsText()), Init(DateIn(year, season["init"].AsText())), Start(DateIn(year, season["start"].AsText())),
          End(DateIn(year, season["end"].AsText()))
    {
        if (End < Init) End = DateIn(year + 1, season["end"].AsText());
        for (const Json& monster : season["monsters"].Items()) Monsters.push_back(monster.AsText());
    }

    bool IsActive(DateTime now) const { return Start < now && now < End; }
};

}

Calendar::Calendar(std::string_view json) : all(Json::Read(json))
{
    if (!all.IsObject()) Log::Error("the calendar can't be read");
}

// The latest of each that has shown itself. It stays until the next one does, so that its closing story is still told.
static std::vector<Season> SeasonsAt(DateTime now, const Json& calendar)
{
    std::vector<Season> seasons;
    for (const Json& entry : calendar["liveEvents"].Items())
    {
        Season latest(entry, now.Year());
        seasons.push_back(latest.Init <= now ? latest : Season(entry, now.Year() - 1));
    }
    return seasons;
}

static Json LiveEvents(const std::vector<Season>& seasons)
{
    std::vector<Json> events;
    for (const Season& season : seasons)
        events.push_back(Json()
                             .Set("name", season.Name)
                             .Set("init", season.Init.Write(Pattern))
                             .Set("start", season.Start.Write(Pattern))
                             .Set("end", season.End.Write(Pattern))
                             .Set("state", "")
                             .Set("reset", fmt::format("{}-{}", season.Name, season.Init.Year())));
    return Json().Set("events", events);
}

// A day's gift is known by the number of the day.
static Json DailyReward(DateTime now)
{
    return Json().Set("timestamp", (now - UnixEpoch).Days()).Set("start", (now.Midnight() - UnixEpoch).TotalMilliseconds());
}

// The first visit that isn't over. Pirates only come again when its beginning has moved.
static Json NextVisit(Json visit, DateTime now)
{
    int start = visit["_start"].AsInt(), every = visit["_delay"].AsInt(), length = visit["_duration"].AsInt();
    constexpr double Last = 2'000'000'000; // in the year 5772: later ones don't fit
    int minutes = int(std::min((now - UnixEpoch).TotalMinutes(), Last));
    if (every > 0) visit.Set("_start", start + (minutes - start - length + every) / every * every);
    return visit;
}

static Json LetOut(const std::vector<std::string>& monsters, std::vector<Json> enemies)
{
    constexpr int Often = 40;
    for (Json& enemy : enemies)
        if (std::ranges::count(monsters, enemy["Id"].AsText())) enemy.Set("MinLevel", 1).Set("Chance", Often);
    return enemies;
}

KeyTexts Calendar::At(DateTime utc) const
{
    KeyTexts texts;
    if (!all.IsObject()) return texts;
    std::vector<Season> seasons = SeasonsAt(utc, all);
    texts["liveEvents"] = LiveEvents(seasons).Write();
    texts["dailyRewardData"] = DailyReward(utc).Write();
    for (Json text : all["texts"].Items())
    {
        const std::string& key = text.Name();
        if (key == "pirateSettings") text.Set("Visit", NextVisit(text["Visit"], utc));
        if (key == "huntSettings")
            for (const Season& season : seasons)
                if (season.IsActive(utc)) text.Set("Enemies", LetOut(season.Monsters, text["Enemies"].Items()));
        texts[key] = text.AsText(text.Write());
    }
    return texts;
}

}
