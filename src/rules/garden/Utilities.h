#pragma once

#include "engine/core/Maths.h"
#include "engine/core/values/DateTime.h"
#include "engine/device/Files.h"

#include <cstdint>
#include <string>
#include <string_view>

// Colours, places, times and files, as the gardens' tables and tools write them: the same in every language.
namespace ThornwakeIsland::Gardens::Utilities
{

// 0xRRGGBBAA
constexpr Engine::Rgba GetColor32(uint32_t color)
{
    auto part = [color](int bits) { return float(color >> bits & 0xff) / 255; };
    return {part(24), part(16), part(8), part(0)};
}

// 0xRRGGBB
constexpr Engine::Rgba GetColor(uint32_t color)
{
    return GetColor32(color << 8 | 0xff);
}

// What stands in a cell, or the other when it is empty. Both throw std::invalid_argument for digits that are none.
Engine::Vec2 GetValue(std::string_view place, Engine::Vec2 otherwise); // "3,-14"
Engine::Rgba GetValue(std::string_view color, Engine::Rgba otherwise); // "#80ff0000": alpha first. In any other length it is no colour

// How long something takes: "2d 5h", "1h 0m", "12m", "10m 5s"; only the largest part, "2d"; or as short as both parts can be
// written, "2d5h", "1h".
std::string SpanToTime(Engine::TimeSpan span);
std::string SpanToTimeShort(Engine::TimeSpan span);
std::string SpanToTimeStatic(Engine::TimeSpan span);

// Whole seconds since 1970, as level tables and their servers count.
double ToUnixTimestamp(Engine::DateTime utc);
Engine::DateTime FromUnixTimestamp(double seconds);

// Puts the text there, and ends its last line.
Engine::FileError WriteTextFile(const std::string& path, std::string_view text);

}
