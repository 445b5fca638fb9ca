#include "services/outside/Calendar.h"

#include "engine/core/Log.h"
#include "engine/draw/pictures/Assets.h"

#include <gmock/gmock.h>
#include <map>
#include <nlohmann/json.hpp>
#include <set>

using namespace ThornwakeIsland;
using namespace Engine;
using Json = nlohmann::json;

namespace
{

DateTime Date(const std::string& text)
{
    return DateTime::Read(text, "dd/MM/yyyy HH:mm:ss").value();
}

// What a season is to somebody who looks at that moment.
std::string StateOf(const Json& season, DateTime now)
{
    if (now < Date(season["init"])) return "none";
    if (now <= Date(season["start"])) return "waiting";
    return now < Date(season["end"]) ? "active" : "ended";
}

}

// Somebody looks every six hours, for a year and a bit.
TEST(Calendar, BringsEachDayEachSeasonAndEachVisitOnceAndInOrder)
{
    Calendar calendar(Assets::Text("content/calendar.json"));
    std::map<std::string, std::vector<std::string>> seen; // by run of a season
    std::map<std::string, std::string> latest;            // run by season
    std::set<int> days;
    std::vector<int64_t> visits;
    std::set<int64_t> met;
    DateTime begin = Date("07/02/2026 03:00:00"), end = begin + TimeSpan::FromDays(366);
    for (DateTime now = begin; now < end; now = now + TimeSpan::FromHours(6))
    {
        KeyTexts texts = calendar.At(now);

        Json seasons = Json::parse(texts["liveEvents"]);
        for (const Json& season : seasons["events"])
        {
            std::string run = season["reset"], state = StateOf(season, now);
            if (seen[run].empty() || seen[run].back() != state) seen[run].push_back(state);
            latest[season["name"]] = run;
        }

        Json day = Json::parse(texts["dailyRewardData"]);
        days.insert(day["timestamp"].get<int>());
        EXPECT_EQ(day["start"].get<double>(), (now.Midnight() - UnixEpoch).TotalMilliseconds());

        Json visit = Json::parse(texts["pirateSettings"])["Visit"];
        int64_t start = visit["_start"], minutes = (now - UnixEpoch).Ticks / TimeSpan::PerMinute;
        if (visits.empty() || visits.back() != start) visits.push_back(start);
        EXPECT_GT(start + visit["_duration"].get<int64_t>(), minutes) << "the next one, as soon as one is over";
        if (start < minutes) met.insert(start);
    }

    std::vector<std::string> whole{"waiting", "active", "ended"};
    for (const char* run : {"valentines-2026", "halloween-2026", "xmas-2026", "winter-2027"}) EXPECT_EQ(seen[run], whole) << run;
    EXPECT_EQ(seen.size(), 2 * latest.size()) << "and what was over when the year began: " << testing::PrintToString(seen);
    EXPECT_EQ(days.size(), 366u);
    EXPECT_EQ(*days.rbegin() - *days.begin(), 365);
    for (size_t i = 1; i < visits.size(); ++i) EXPECT_EQ(visits[i] - visits[i - 1], 7 * 24 * 60);
    EXPECT_EQ(visits.size(), 54u);
    EXPECT_EQ(met.size(), 53u) << "nobody who looks in misses a visit";
}

TEST(Calendar, LetsOutTheMonstersOfTheSeason)
{
    Calendar calendar(Assets::Text("content/calendar.json"));
    auto chanceOf = [&](const char* monster, const char* date) -> int
    {
        Json hunt = Json::parse(calendar.At(Date(date))["huntSettings"]);
        for (const Json& enemy : hunt["Enemies"])
            if (enemy["Id"] == monster) return enemy["Chance"];
        return -1;
    };
    EXPECT_EQ(chanceOf("hunt_witch", "31/10/2026 20:00:00"), 40);
    EXPECT_LT(chanceOf("hunt_witch", "24/12/2026 20:00:00"), 40);
    EXPECT_EQ(chanceOf("hunt_krampus", "01/01/2027 00:00:00"), 40) << "over New Year";
}

TEST(Calendar, SaysNothingWhenItIsDamaged)
{
    for (const char* json : {"", "{\"texts\":", "[1]"}) EXPECT_TRUE(Calendar(json).At(UnixEpoch).empty()) << json;
}
