#pragma once

#include <compare>
#include <cstdint>

namespace Engine
{

// A span of time in whole ticks of 100 ns.
struct TimeSpan
{
    int64_t Ticks = 0;

    static constexpr int64_t PerSecond = 10'000'000;
    static constexpr TimeSpan FromSeconds(double seconds) { return {int64_t(seconds * double(PerSecond))}; }
    static constexpr TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static constexpr TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static constexpr TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    constexpr double TotalSeconds() const { return double(Ticks) / double(PerSecond); }

    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.Ticks + b.Ticks}; }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.Ticks - b.Ticks}; }
    friend constexpr TimeSpan operator-(TimeSpan a) { return {-a.Ticks}; }
    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;
};

// A moment in whole ticks of 100 ns since the first day of the year 1. Zero, the smallest, means "no time set".
struct DateTime
{
    int64_t Ticks = 0;

    static constexpr int64_t MaxTicks = 3'155'378'975'999'999'999; // the last tick of the year 9999

    friend constexpr DateTime operator+(DateTime a, TimeSpan b) { return {a.Ticks + b.Ticks}; }
    friend constexpr DateTime operator-(DateTime a, TimeSpan b) { return {a.Ticks - b.Ticks}; }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return {a.Ticks - b.Ticks}; }
    friend constexpr auto operator<=>(DateTime, DateTime) = default;
};

// The first moment of 1970, from which the system and servers count.
inline constexpr DateTime UnixEpoch{621'355'968'000'000'000};

}
