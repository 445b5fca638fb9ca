#pragma once

#include "shop/offers/ValuePackData.h"

namespace ThornwakeIsland
{

namespace Data
{
class Location;
}

// A person who comes ashore, and what they bring: tools and hats on their spots, a workshop, gems,
// potions. What a pack doesn't hold is left empty.
class LuggagePack : public ValuePackData
{
public:
    // What a new pack is made of.
    struct Contents
    {
        int Title = 0; // a text; 0: the name of who comes
        int Description = 0;
        int News = 0; // told when it has come, with who came and what they brought
        std::string Person = "";
        std::vector<std::string> Places = {}; // spots and workshops
        int Boast = 0;                        // stands on what they bring instead of its name
        int Gems = 0, Potions = 0;
        std::string ShopItem = ""; // as many gems as that one brings
        bool HalvesWork = false;   // all work takes half the time from then on
    };

    static constexpr int PotionValue = 40; // energy

    LuggagePack(std::string name, std::string sku, std::string icon, Contents contents);

    std::string BundleTitle() const override;
    std::string BundleDescription() const override;
    Data::Person* Person() const override;
    std::vector<PackItemData> PackItems() const override;
    std::vector<Data::Item*> Wears() const override;
    void OnPurchase(const std::string& sku) override;

    const Contents& Holds() const { return holds; }
    std::vector<Data::Location*> Luggage() const; // all places but the workshop of a machine that has come itself

private:
    int Gems() const;
    std::vector<Data::Location*> Places() const;
    std::string News() const;
    void Unpack() const;

    const Contents holds;
};

}
