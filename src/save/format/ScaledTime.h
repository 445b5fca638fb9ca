#pragma once

#include "engine/core/values/DateTime.h"

#include <optional>

namespace ThornwakeIsland::Format
{

// How times are stored: so many whole units of the coarsest kind that fits. Moments are stored as the span since 1970.
struct ScaledTime
{
    enum Unit
    {
        Days,
        Hours,
        Minutes,
        Seconds,
        Milliseconds,
        Ticks,
        Extreme = 15 // the largest span or moment (1), or the smallest (-1): the moment that means "no time set"
    };

    int64_t Value = 0;
    int Scale = Days;

    static ScaledTime Of(Engine::TimeSpan span);
    static ScaledTime Of(Engine::DateTime moment);

    // None when there is no such unit, or the time lies beyond what can be told.
    std::optional<Engine::TimeSpan> Span() const;
    std::optional<Engine::DateTime> Moment() const;

    friend bool operator==(const ScaledTime&, const ScaledTime&) = default;
};

}
