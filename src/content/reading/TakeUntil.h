#pragma once

#include <algorithm>
#include <string_view>

namespace ThornwakeIsland::Data
{

// The part before the mark; the text goes on after it.
inline std::string_view TakeUntil(std::string_view& text, char mark)
{
    std::string_view part = text.substr(0, text.find(mark));
    text.remove_prefix(std::min(text.size(), part.size() + 1));
    return part;
}

}
