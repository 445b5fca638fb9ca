#pragma once

#include "engine/core/Event.h"
#include "rules/shop/MissingInfo.h"

#include <memory>
#include <string_view>

namespace ThornwakeIsland::Data
{
class Build;
class Explore;
class ItemModifier;
class ShopItem;
}

namespace ThornwakeIsland::Logic
{
class CostGain;
class ShopCostGain;
}

// Sells the player what a price lacks, for gems; and the gems first when they are short.
namespace ThornwakeIsland::MissingManager
{

using Info = std::shared_ptr<MissingInfo>;

// What these prices lack. Of an exploration only the lines that can't be paid yet; of a cost only what it takes from stocks.
// With showView what can be bought is offered at once.
Info Buy(const Data::Build* build, std::vector<MissingItem> extra = {});
Info Buy(const Data::Explore* explore);
Info Buy(const MissingItem& line, bool showView);
Info Buy(const Data::ItemModifier* cost, bool showView);
Info Buy(const Logic::CostGain& cost);
Info Buy(const Logic::ShopCostGain& offer);
Info Buy(const Data::ShopItem* item);

// The smallest parcel of gems that brings what is short of the sum; null when none is sold or none brings so many.
Logic::ShopCostGain* ParcelFor(const MissingItem& sum);

// The whole way from the dialog's button: buys gems in the store when they are short, asks when the sum is large, pays, and
// then runs the callback.
void Purchase(const Info& info, bool allowedGemSpending);
void Confirm(bool isAllowed); // the player's answer to that question

// --- Gems that were short and are bought in the store

// If these are the gems that were short, goes on with what they were for.
void OnPurchase(std::string_view sku);

// Whether these are the gems that were short. What they were for comes next, without a word about them.
bool IsWaitingFor(std::string_view sku);

// Nothing was bought: nobody waits for gems any more.
void ForgetPurchase();

extern Engine::Event<MissingInfo&> OnChange; // whenever the purchase under way has changed it

}
