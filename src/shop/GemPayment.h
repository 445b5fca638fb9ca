#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace ThornwakeIsland
{

// Takes gems, and answers whether there were enough. When they are short the player may get some first, and is then where they were:
// `again` is called.
bool PayGems(int price, std::string_view context, std::string_view contextId, std::function<void()> again);

// The number, and a gem.
std::string WriteGems(int price);

}
