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

namespace ThornwakeIsland::MissingManager
{

// If these are the gems that were short, goes on with what they were for.
void OnPurchase(std::string_view sku);

// Whether these are the gems that were short. What they were for comes next, without a word about them.
bool IsWaitingFor(std::string_view sku);

// Nothing was bought: nobody waits for gems any more.
void ForgetPurchase();

}
