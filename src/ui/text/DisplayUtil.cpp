#include "ui/text/DisplayUtil.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland::DisplayUtil
{

// Halves are rounded up, as readers expect: 1250 is 1.3K.
static std::string Shorten(int value, int unit, char letter)
{
    int64_t tenths = (int64_t(value) * 10 + unit / 2) / unit;
    return fmt::format("{}.{}{}", tenths / 10, tenths % 10, letter);
}

std::string Format(int value)
{
    if (value < 1000) return fmt::format("{}", value);
    if (value >= 1'000'000) return Shorten(value, 1'000'000, 'M');
    return value % 1000 ? Shorten(value, 1000, 'K') : fmt::format("{}K", value / 1000);
}

std::string ToString(float current, float max, bool showCurrent, bool showMax, bool showSign)
{
    std::string text;
    if (current != 0 && showCurrent && showSign && !showMax) text = current < 0 ? "-" : "+";
    if (showCurrent) text += Format(int(std::ceil(std::abs(current))));
    if (showCurrent && showMax) text += "/";
    if (showMax) text += Format(int(std::floor(std::abs(max))));
    return text;
}

std::string ToString(PeopleStatType type, int count)
{
    return fmt::format("{}x{}", type == PeopleStatType::Person ? '@' : '$', count);
}

}
