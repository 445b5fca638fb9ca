#pragma once

#include "engine/core/Event.h"

#include <functional>
#include <string>

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{
namespace Data
{
class ShopItem;
}
namespace Logic
{
class CostGain;
class ShopCostGain;
}

// Raised before an entry of the shop is paid for.
extern Engine::Event<const Data::ShopItem&> OnBuying;

// Buys an entry of the shop. When something is short, the player is offered that first, and has the
// entry afterwards, whatever screen they look at by then.
void BuyFromShop(const Data::ShopItem& item);

// Works out how much of a supply is sold now, a fifth of its store or what there is room for, and
// the price in gems. False when it isn't sold for gems.
bool PriceSupplies(Logic::ShopCostGain& offer);

// Sells that amount, and first offers gems that are short. `bought` is called when it was paid for.
void BuySupplies(const Data::ShopItem& item, std::function<void()> bought);

// "Yours for 1,990" and the icon of what is paid with. Without a word that says so, a number on a button looks like a gift.
std::string WritePrice(Logic::CostGain& offer, int caption);

// A person was hired: they come ashore before the player's eyes, from the node on which their figure stood, and the game is saved.
void WelcomeSurvivor(const Logic::CostGain& offer, Engine::Node* figure);

}
