#pragma once

#include <optional>
#include <string_view>

// How documents and rules write numbers, the same in every language of the device: "0.5", " 1,000 ", "+20", "5-", "2e3".
// A comma parts thousands, anywhere left of the point. None: the text is no number, which is never an error here.
namespace ThornwakeIsland::Data::Numbers
{

std::optional<float> ReadFloat(std::string_view text);
std::optional<double> ReadDouble(std::string_view text);

// Takes "3.0", but not "3.5" nor anything beyond 32 bits.
std::optional<int> ReadInt(std::string_view text);

}
