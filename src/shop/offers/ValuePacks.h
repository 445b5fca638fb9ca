#pragma once

#include "shop/offers/LuggagePack.h"

#include <memory>

namespace ThornwakeIsland
{

// All packs with somebody or something in them, as they are offered one after the other; behind them those that only come as
// gifts.
std::vector<std::unique_ptr<LuggagePack>> MakeValuePacks();
inline constexpr size_t OfferedPacks = 10;

}
