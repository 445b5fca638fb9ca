#pragma once

#include "rules/shop/ValuePackSettings.h"

#include <string>
#include <vector>

namespace ThornwakeIsland
{
namespace Data
{
class Item;
class Person;
}

// A line of what is in a pack: what it is, how much of it, and its picture.
struct PackItemData
{
    std::string title, description, iconId;
};

// The window in which the player has bought a pack: the person in it comes ashore from there.
enum class ValuePackUseType
{
    NONE,
    BUY_FROM_SHOP_ITEM,
    BUY_FROM_VIEW,
    BUY_FROM_STANDARD_OFFER_VIEW,
    BUY_FROM_SPECIAL_OFFER_VIEW
};

// Several things that the store sells together, for less at some times. Each kind has a class of its own.
class ValuePackData
{
public:
    virtual ~ValuePackData() = default;

    std::string storeSKU; // its product; with ".discount" behind it, the same for less
    int discount = 0;     // how much less, in percent
    std::string icon;     // its sign
    ValuePackSettings settings;
    ValuePackUseType UseType = ValuePackUseType::NONE;

    virtual std::vector<std::string> SkuList() const { return {storeSKU, storeSKU + ".discount"}; } // it may be bought as any of them
    virtual std::string Sku() const { return settings.isDiscounted ? storeSKU + ".discount" : storeSKU; }

    // Its product at other times; empty when it costs the same then.
    std::string FullPriceSku() const { return settings.hasDiscount && settings.isDiscounted ? storeSKU : ""; }

    virtual std::string BundleTitle() const { return ""; }
    virtual std::string BundleDescription() const { return ""; }
    virtual Data::Person* Person() const { return nullptr; } // who comes with it
    virtual std::vector<PackItemData> PackItems() const { return {}; }
    virtual std::vector<Data::Item*> Wears() const { return {}; } // what that person brings to hold and to wear
    virtual int Discount() const { return settings.isDiscounted ? discount : 0; }
    virtual bool IsBought() const { return settings.isBought; }

    // It was paid for: everything in it is in the game when this returns, and the player is told.
    virtual void OnPurchase(const std::string& sku) = 0;
};

}
