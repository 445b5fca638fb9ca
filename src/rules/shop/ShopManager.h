#pragma once

#include "engine/core/Event.h"
#include "rules/helpers/MissingItem.h"
#include "rules/language/CostGain.h"
#include "rules/shop/GemPrices.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland
{
struct MissingInfo;
}

namespace ThornwakeIsland::Data
{
class Build;
}

// The island's economy: what the shop sells, what can be paid, and every payment. Prices in gems stand in GemPrices.h.
namespace ThornwakeIsland::ShopManager
{

using Logic::CostGain;
using Logic::ShopCostGain;

// --- The catalog: a price and a gain for each shop item of the content, in its order

// Reads it anew, for every game that is installed. A shop item that makes no sense is logged and left out.
void Load();

const std::vector<Data::ShopItem*>& ShopItems();
Data::ShopItem* Get(std::string_view id);
ShopCostGain* Get(const Data::ShopItem* item); // worked out with the stocks as they are now
Data::ShopItem* GetBySku(std::string_view sku);
std::vector<ShopCostGain*> FindByGainId(const Data::Base* object); // all shop items that give this object
ShopCostGain* GetCostGainForObject(const Data::Base* object);      // the first shop item that gives this object

// Whether there is a store that takes money. Without one, nobody sells gems.
inline bool HasStore = false;

// The offer that gives the fewest gems above this need; none when all give less. Hidden ones don't count.
ShopCostGain* GetClosestGemIAP(float gems);

// --- Whether something can be paid. A pair is looked at once a frame

void UpdateCostGain(CostGain* pair);
bool CanPay(const MissingItem& line); // from the figures that stand in the line; the stock isn't asked
bool CanPay(CostGain* pair);
bool CanBuy(const MissingItem& line); // somebody sells the item, or it is the gem
bool CanBuy(CostGain* pair);          // the shop sells what is missing

// --- Payment. Booked under what it happened in, and to what

// Takes what a line requires from the stock as it is now. Answers false, and takes nothing, when the stock is too small.
bool TryToPay(const MissingItem& line, std::string_view context = "Island", std::string_view contextId = "Island");

// Buys with gems what a price lacks. Answers false, and changes nothing, when it can't be bought or the gems are short. The
// price itself is then paid by whoever asked.
bool TryToPay(MissingInfo& info, std::string_view context, std::string_view contextId);

// Takes the whole price and gives the gain, or does neither. A pair of the store only starts its purchase there.
bool TryToPay(CostGain* pair, std::string_view context = "Island", std::string_view contextId = "Island");

// Gives what store purchases under this name are made for. They are paid already.
void PayWithShopItems(std::string_view sku);

// From now on this costs nothing.
void RemoveCost(CostGain* pair);

// What it takes to finish a building at once: what is missing of its price, and the work. Who has paid that gets it.
std::shared_ptr<MissingInfo> GetInstantBuyFull(const Data::Build* build);
void BuyInstantly(Data::Build* build);

extern Engine::Event<CostGain*> onBuy; // after every payment of a pair

// One figure of a price as it is shown.
struct PriceTag
{
    float Value = 0;
    Text Caption; // empty when there is nothing to pay
    Engine::Sprite* Icon = nullptr;
    const Data::Modifier* Mod = nullptr; // what it shows

    std::string ToString() const;
};
PriceTag GetPriceTag(Logic::PriceModifier& modifier);
std::vector<PriceTag> GetPriceTags(CostGain* pair); // keys aren't shown
}
