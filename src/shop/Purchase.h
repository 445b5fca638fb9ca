#pragma once

#include <string>

namespace ThornwakeIsland
{
namespace Data
{
class ShopItem;
}
namespace Logic
{
class CostGain;
}

// Buys an entry of the shop. When something is short the player is offered that first, and has the entry afterwards, whatever they
// look at by then.
void BuyFromShop(const Data::ShopItem& item);

// "Get 1,990" and the icon of what is paid with.
std::string WritePrice(Logic::CostGain& offer);

// Tells who collects events that somebody was hired.
void ReportSurvivor(const Logic::CostGain& offer);

}
