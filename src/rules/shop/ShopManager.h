#pragma once

#include "rules/helpers/MissingItem.h"

#include <string_view>

// The island's economy: every payment goes through here.
namespace ThornwakeIsland::ShopManager
{

// Whether a line's own figures cover it.
bool CanPay(const MissingItem& line);

// Takes what a line requires from the stock as it is now. Answers false, and takes nothing, when the stock is too small.
bool TryToPay(const MissingItem& line, std::string_view context = "Island", std::string_view contextId = "Island");

}
