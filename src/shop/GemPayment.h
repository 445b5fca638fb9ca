#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace ThornwakeIsland
{

// Takes gems, and answers whether there were enough. When they are short, the player is offered
// some; once those are there, `again` is called. If the price may change until then, priceNow tells it: 0 when nothing is wanted.
bool PayGems(int price, std::string_view context, std::string_view contextId, std::function<void()> again,
             std::function<int()> priceNow = {});

// The number, and the picture of a gem.
std::string WriteGems(int price);

}
