/*
 * Converts spans and moments to a count of some unit and back, with the two extremes kept apart as
 * 1 or -1 under Extreme.
 */
#include "save/format/ScaledTime.h"

#include <iterator>
#include <limits>

namespace ThornwakeIsland::Format
{

using Engine::DateTime;
using Engine::TimeSpan;

static constexpr int64_t Smallest = std::numeric_limits<int64_t>::min();
static constexpr int64_t Largest = std::numeric_limits<int64_t>::max();

// Ticks of each unit, by its number.
static constexpr int64_t TicksOf[] = {TimeSpan::PerSecond * 86400, TimeSpan::PerSecond * 3600, TimeSpan::PerSecond * 60,
                                      TimeSpan::PerSecond,         TimeSpan::PerSecond / 1000, 1};

ScaledTime ScaledTime::Of(TimeSpan span)
{
    if (span.Ticks == Smallest) return {-1, Extreme};
    if (span.Ticks == Largest) return {1, Extreme};
    // Tries units from the coarsest on: 90 minutes are no whole days or hours, so they become 90
    // of Minutes. Zero stays at Days, and the last unit, one tick, divides everything, which ends
    // the loop.
    int unit = Days;
    while (span.Ticks % TicksOf[unit] != 0) ++unit;
    return {span.Ticks / TicksOf[unit], unit};
}

ScaledTime ScaledTime::Of(DateTime moment)
{
    if (moment.Ticks <= 0) return {-1, Extreme};
    if (moment.Ticks >= DateTime::MaxTicks) return {1, Extreme};
    return Of(moment - Engine::UnixEpoch);
}

std::optional<TimeSpan> ScaledTime::Span() const
{
    if (Scale == Extreme && Value == 1) return TimeSpan{Largest};
    if (Scale == Extreme && Value == -1) return TimeSpan{Smallest};
    int64_t ticks = 0;
    // The scale is checked before it serves as an index, so Extreme with a value other than 1 or
    // -1 ends here with none, as does an overflow.
    if (Scale < Days || Scale > Ticks || __builtin_mul_overflow(Value, TicksOf[Scale], &ticks)) return {};
    return TimeSpan{ticks};
}

std::optional<DateTime> ScaledTime::Moment() const
{
    std::optional<TimeSpan> span = Span();
    if (!span) return {};
    if (span->Ticks == Smallest) return DateTime();
    if (span->Ticks == Largest) return DateTime{DateTime::MaxTicks};
    int64_t ticks = 0;
    if (__builtin_add_overflow(span->Ticks, Engine::UnixEpoch.Ticks, &ticks) || ticks < 0 || ticks > DateTime::MaxTicks) return {};
    return DateTime{ticks};
}

}
