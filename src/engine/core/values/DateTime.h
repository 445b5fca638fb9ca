#pragma once

#include <compare>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

namespace Engine
{

// A span of time in whole ticks of 100 ns. Sums stop at the smallest and largest span instead of overflowing.
struct TimeSpan
{
    int64_t Ticks = 0;

    static constexpr int64_t PerMillisecond = 10'000;
    static constexpr int64_t PerSecond = 1000 * PerMillisecond;
    static constexpr int64_t PerMinute = 60 * PerSecond;
    static constexpr int64_t PerHour = 60 * PerMinute;
    static constexpr int64_t PerDay = 24 * PerHour;

    // To the nearest tick.
    static TimeSpan FromTicks(double ticks);
    static TimeSpan FromMilliseconds(double milliseconds) { return FromTicks(milliseconds * PerMillisecond); }
    static TimeSpan FromSeconds(double seconds) { return FromTicks(seconds * PerSecond); }
    static TimeSpan FromMinutes(double minutes) { return FromTicks(minutes * PerMinute); }
    static TimeSpan FromHours(double hours) { return FromTicks(hours * PerHour); }
    static TimeSpan FromDays(double days) { return FromTicks(days * PerDay); }
    static constexpr TimeSpan Min() { return {std::numeric_limits<int64_t>::min()}; }
    static constexpr TimeSpan Max() { return {std::numeric_limits<int64_t>::max()}; }

    constexpr double TotalMilliseconds() const { return double(Ticks) / PerMillisecond; }
    constexpr double TotalSeconds() const { return double(Ticks) / PerSecond; }
    constexpr double TotalMinutes() const { return double(Ticks) / PerMinute; }
    constexpr double TotalHours() const { return double(Ticks) / PerHour; }

    // The whole days, and what of each is left beside the larger ones; all negative in a negative span.
    constexpr int Days() const { return int(Ticks / PerDay); }
    constexpr int Hours() const { return int(Ticks / PerHour % 24); }
    constexpr int Minutes() const { return int(Ticks / PerMinute % 60); }
    constexpr int Seconds() const { return int(Ticks / PerSecond % 60); }

    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b)
    {
        int64_t sum = 0;
        if (__builtin_add_overflow(a.Ticks, b.Ticks, &sum)) return b.Ticks < 0 ? Min() : Max();
        return {sum};
    }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b)
    {
        int64_t difference = 0;
        if (__builtin_sub_overflow(a.Ticks, b.Ticks, &difference)) return b.Ticks > 0 ? Min() : Max();
        return {difference};
    }
    friend constexpr TimeSpan operator-(TimeSpan a) { return TimeSpan{} - a; }
    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;
};

// A moment in whole ticks of 100 ns since the first day of the year 1, up to the end of the year 9999. Zero, the
// smallest, means "no time set". Sums stop at the first and last moment. It knows nothing of time zones.
struct DateTime
{
    int64_t Ticks = 0;

    static constexpr int64_t MaxTicks = 3'155'378'975'999'999'999;
    static constexpr DateTime Max() { return {MaxTicks}; }

    // Months and days count from 1. Empty when there is no such date or time.
    static std::optional<DateTime> Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    // Reads a text that fits the pattern exactly. Patterns are made of yyyy MM dd HH (0 to 23) hh (1 to 12) mm ss and
    // one to seven f (fractions of a second); every other character stands for itself.
    static std::optional<DateTime> Read(std::string_view text, std::string_view pattern);
    std::string Write(std::string_view pattern) const;

    int Year() const;
    int Month() const; // 1 to 12
    int Day() const;   // 1 to 31
    constexpr int Hour() const { return int(Ticks / TimeSpan::PerHour % 24); }
    constexpr int Minute() const { return int(Ticks / TimeSpan::PerMinute % 60); }
    constexpr int Second() const { return int(Ticks / TimeSpan::PerSecond % 60); }
    constexpr DateTime Midnight() const { return {Ticks - Ticks % TimeSpan::PerDay}; } // the beginning of its day

    friend constexpr DateTime operator+(DateTime a, TimeSpan b)
    {
        int64_t ticks = (TimeSpan{a.Ticks} + b).Ticks;
        return {ticks < 0 ? 0 : ticks > MaxTicks ? MaxTicks : ticks};
    }
    friend constexpr DateTime operator-(DateTime a, TimeSpan b)
    {
        int64_t ticks = (TimeSpan{a.Ticks} - b).Ticks;
        return {ticks < 0 ? 0 : ticks > MaxTicks ? MaxTicks : ticks};
    }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan{a.Ticks} - TimeSpan{b.Ticks}; }
    friend constexpr auto operator<=>(DateTime, DateTime) = default;
};

// The first moment of 1970, from which the system and servers count.
inline constexpr DateTime UnixEpoch{621'355'968'000'000'000};

}
