#include "rules/helpers/DurationExtension.h"

#include "content/records/Assignment.h"
#include "content/records/Duration.h"
#include "content/records/game/World.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Rehab.h"
#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/work/Hourglass.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland::Logic::DurationExtension
{

using Data::Collection;

namespace
{

constexpr TimeSpan Seconds(int64_t count)
{
    return {count * TimeSpan::PerSecond};
}
constexpr TimeSpan Minutes(int64_t count)
{
    return Seconds(count * 60);
}
constexpr TimeSpan Hours(int64_t count)
{
    return Minutes(count * 60);
}

// What the steam engine makes of work that takes so long or longer.
struct Bucket
{
    TimeSpan From, WithGems, WithAds;
};
constexpr Bucket Buckets[] = {
    {Hours(36), Hours(6), Hours(10)},      {Hours(12), Hours(1), Hours(2)},      {Hours(2), Minutes(20), Minutes(45)},
    {Minutes(10), Minutes(1), Minutes(5)}, {Seconds(3), Seconds(3), Seconds(3)},
};

}

TimeSpan Countdown(Data::Duration* duration, TimeSpan span)
{
    return Countdown(duration, span.Days(), span.Hours(), span.Minutes(), span.Seconds());
}

TimeSpan Countdown(Data::Duration* duration, int days, int hours, int minutes, int seconds)
{
    duration->Days = days;
    duration->Hours = hours;
    duration->Minutes = minutes;
    duration->Seconds = seconds;
    if (((int64_t(days) * 24 + hours) * 60 + minutes) * 60 + seconds < 1) duration->Seconds = 1;
    return Countdown(duration);
}

TimeSpan Countdown(const Data::Duration* duration)
{
    if (!duration) return Seconds(1);
    int64_t seconds = ((int64_t(duration->Days) * 24 + duration->Hours) * 60 + duration->Minutes) * 60 + duration->Seconds;
    return std::max(TimeSpan::FromSeconds(double(seconds)), Seconds(1));
}

TimeSpan Countdown(const Data::Assignment* assignment)
{
    return std::min(assignment->End - Data::Hourglass::ProjectedNow(), assignment->End - assignment->Start);
}

TimeSpan Countdown(const Data::Location* location)
{
    return LocationExtension::IsBusyWorking(location) ? Countdown(location->Assignment) : Duration(location);
}

TimeSpan ProjectedCountdown(const Data::Location* location)
{
    return LocationExtension::IsBusyWorking(location) ? Countdown(location->Assignment) : ProjectedDuration(location);
}

constexpr TimeSpan AtOnce{TimeSpan::PerMillisecond};

bool IsForStory(const Data::Explore* explore)
{
    if (!LocationExtension::HasStories(explore)) return false;
    const Data::Assignment* work = LocationExtension::IsBusyWorking(explore) ? explore->Assignment : nullptr;
    return !work || work->End - work->Start <= AtOnce;
}

TimeSpan Duration(const Data::Location* location)
{
    const Data::Duration* duration = location ? location->Duration : nullptr;
    if (auto* explore = As<Data::Explore>(location))
    {
        if (IsForStory(explore))
            duration = nullptr;
        else if (LocationExtension::IsSearch(explore) && Collection::World()->UseParts)
            duration = explore->Search->Duration;
        else
            duration = explore->Discover ? explore->Discover->Duration : nullptr;
    }
    return duration ? Countdown(duration) : AtOnce;
}

TimeSpan ProjectedDuration(const Data::Location* location)
{
    bool isFixed = Is<Data::Rehab>(location) || Is<Data::PirateExplore>(location) || Is<Data::HuntExplore>(location);
    return isFixed ? Duration(location) : ProjectDuration(Duration(location));
}

TimeSpan ProjectDuration(TimeSpan span)
{
    const Data::World* world = Collection::World();
    if (auto* reduction = world->PermanentTimerReduction; reduction && reduction->Enabled)
        span = TimeSpan::FromMilliseconds(std::round(span.TotalMilliseconds() * reduction->Percent));

    bool withGems = BaseExtension::IsActive(world->SteamEngineGems);
    if (!withGems && !BaseExtension::IsActive(world->SteamEngineAds)) return span;
    for (const Bucket& bucket : Buckets)
        if (span >= bucket.From) return withGems ? bucket.WithGems : bucket.WithAds;
    return span;
}

}
