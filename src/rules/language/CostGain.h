#pragma once

#include "content/records/Modifier.h"
#include "rules/language/Filter.h"
#include "rules/language/Gain.h"

#include <optional>
#include <variant>
#include <vector>

namespace ThornwakeIsland::Data
{
class ShopItem;
}

namespace ThornwakeIsland::Logic
{

using PriceModifier = std::variant<Data::ItemModifier, Data::EnergyModifier, Data::SkillModifier>;

// One line of a price: something from the stock, or what it does to the people that the line picks.
struct PriceLine
{
    PriceModifier Modifier;
    Filter People;
};

// A price and what is given for it, as choices, shop items and some dialogs have them side by side:
//
//     <cost id="resource_gem" value="90"><itemModifier id="resource_gem" current="-90"/></cost>
//     <gain id="person_bear" value="1"><unlock><one id="person_bear"/></unlock></gain>
//
// A price with a "sku" is paid in the store, with real money. Lines for items that don't exist are left out.
class CostGain
{
public:
    CostGain() = default;
    CostGain(const pugi::xml_node& parent, Data::Base* origin); // of both elements
    CostGain(std::string_view xml, Data::Base* origin);         // of one of them alone
    virtual ~CostGain() = default;

    bool HasSKU() const { return !Sku.IsEmpty(); }

    // Forgets price and gain. The origin stays.
    void Clear();

    Data::Base* Origin = nullptr; // on whose behalf it is paid: the story, the shop item
    bool HasCost = false;
    bool HasGain = false;
    Text Sku, CostValue, CostId, GainValue, GainId; // as the elements name them
    std::vector<PriceLine> Cost;
    Logic::Gain Gain;

    // Whether the stock covers the price, and whether the shop sells what is missing, as ShopManager last saw it.
    bool CanPay = false;
    bool CanBuy = false;
    int64_t LastUpdate = -1; // the frame in which it did

protected:
    void Prepare(const pugi::xml_node& parent);
};

// What one shop item costs and gives. The prices of some people, and what is in the packs of gems, follow the settings.
class ShopCostGain : public CostGain
{
public:
    explicit ShopCostGain(Data::ShopItem* item);

    Data::ShopItem* ShopItem;
    std::optional<Data::ItemModifier> CostItemModifier; // first line of the price that takes an item
    std::optional<Data::ItemModifier> GainItemModifier; // what the gain names, in whole
};

}
