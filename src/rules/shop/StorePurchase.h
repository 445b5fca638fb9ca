#pragma once

#include <functional>
#include <string_view>

// What becomes of a purchase in the store, once it is paid for.
namespace ThornwakeIsland::ShopManager
{

// Gives what is sold under this name. Answers false, and gives nothing, when nobody sells it.
bool OnPurchase(std::string_view sku);

// Whoever sells value packs sets this. It gives the pack that has this sku, or answers false.
inline std::function<bool(std::string_view sku)> OnPurchaseValuePack;

}
