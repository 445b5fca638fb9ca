#pragma once

#include "shop/offers/LuggagePack.h"

#include <memory>

namespace ThornwakeIsland
{

// All packs, in the order in which they are offered; behind them those that only come as gifts.
std::vector<std::unique_ptr<LuggagePack>> MakeValuePacks();
inline constexpr size_t OfferedPacks = 10;

}
