/*
 * Turns cells of text into places and colours, and times into text or Unix seconds. An empty place
 * or a colour of the wrong length yields the caller's default, whereas unreadable digits throw.
 * The three ways to write a span all begin with its largest part that isn't zero, and differ in
 * what they put after it.
 */
#include "rules/garden/Utilities.h"

#include "content/reading/Numbers.h"
#include "content/reading/TakeUntil.h"
#include "rules/work/Hourglass.h"

#include <charconv>
#include <cmath>
#include <fmt/format.h>
#include <stdexcept>

namespace ThornwakeIsland::Gardens
{

using Engine::TimeSpan;

static float NumberOf(std::string_view text)
{
    if (std::optional<float> number = Data::Numbers::ReadFloat(text)) return *number;
    throw std::invalid_argument(fmt::format("\"{}\" is no number", text));
}

Engine::Vec2 Utilities::GetValue(std::string_view place, Engine::Vec2 otherwise)
{
    if (place.empty()) return otherwise;
    // Takes x off the front, so that the next call finds y: "3,-14" gives 3 and -14.
    const std::string_view x = Data::TakeUntil(place, ',');
    return {NumberOf(x), NumberOf(Data::TakeUntil(place, ','))};
}

Engine::Rgba Utilities::GetValue(std::string_view color, Engine::Rgba otherwise)
{
    if (color.size() != 9) return otherwise;
    uint32_t argb = 0;
    const char* end = color.data() + color.size();
    // The first character is skipped without a look at it. Eight hex digits fit 32 bits exactly,
    // so stopping early is the one failure to check for.
    if (std::from_chars(color.data() + 1, end, argb, 16).ptr != end) throw std::invalid_argument(fmt::format("{} is no colour", color));
    // Turns alpha from the front to the back: 0x80ff0000 becomes 0xff000080, a half transparent
    // red.
    return GetColor32(argb << 8 | argb >> 24);
}

// ---- Times ----

static constexpr int Long = 11; // minutes beside which nobody counts seconds

std::string Utilities::SpanToTime(TimeSpan span)
{
    if (span.Days() > 0) return fmt::format("{}d {}h", span.Days(), span.Hours());
    if (span.Hours() > 0) return fmt::format("{}h {}m", span.Hours(), span.Minutes());
    // 10 minutes 59 seconds still show their seconds; 11 minutes 5 seconds become "11m".
    if (span.Minutes() >= Long) return fmt::format("{}m", span.Minutes());
    return span.Minutes() > 0 ? fmt::format("{}m {}s", span.Minutes(), span.Seconds()) : fmt::format("{}s", span.Seconds());
}

std::string Utilities::SpanToTimeShort(TimeSpan span)
{
    return span.Days() > 0      ? fmt::format("{}d", span.Days())
           : span.Hours() > 0   ? fmt::format("{}h", span.Hours())
           : span.Minutes() > 0 ? fmt::format("{}m", span.Minutes())
                                : fmt::format("{}s", span.Seconds());
}

std::string Utilities::SpanToTimeStatic(TimeSpan span)
{
    const std::string largest = SpanToTimeShort(span);
    // Days keep their hours even at zero, "2d0h"; below that, a second part of zero is dropped.
    if (span.Days() > 0) return largest + fmt::format("{}h", span.Hours());
    if (span.Hours() > 0) return span.Minutes() == 0 ? largest : largest + fmt::format("{}m", span.Minutes());
    const bool hasSeconds = span.Minutes() > 0 && span.Minutes() < Long && span.Seconds() > 0;
    return hasSeconds ? largest + fmt::format("{}s", span.Seconds()) : largest;
}

double Utilities::ToUnixTimestamp(Engine::DateTime utc)
{
    // The hourglass counts milliseconds, so 1500 become 1; the fraction is lost on the way back.
    return std::trunc(Data::Hourglass::ConvertToUnixTimestamp(utc) / 1000);
}

Engine::DateTime Utilities::FromUnixTimestamp(double seconds)
{
    return Data::Hourglass::ConvertFromUnixTimestamp(seconds * 1000);
}

// ---- Files ----

Engine::FileError Utilities::WriteTextFile(const std::string& path, std::string_view text)
{
    // The line end is added whatever the text ends with, so pass the text without one.
    return Engine::Files::WriteWhole(path, fmt::format("{}\n", text));
}

}
