#pragma once

#include "rules/shop/DailyPack.h"
#include "rules/shop/DailyReward.h"
#include "shop/offers/ValuePackData.h"

namespace ThornwakeIsland
{

struct GemPackItemData
{
    bool discounted = false;
    const char* sku = nullptr;
    int gems = 0;
    const char* iconId = nullptr;
};

// Three parcels of gems, each with a product of its own, as far as the player can have them. Others take their place the next day, and
// as soon as one is bought. When the store lacks one of them there are none.
class ValuePackGemData : public ValuePackData
{
public:
    ValuePackGemData();

    void SetData(const DailyRewardData& day);
    std::vector<GemPackItemData> GemItems() const;

    std::vector<std::string> SkuList() const override;
    std::string Sku() const override { return ""; } // each line is bought by itself
    std::string BundleTitle() const override;
    std::vector<PackItemData> PackItems() const override; // a line for each of the items
    void OnPurchase(const std::string& sku) override;

private:
    GemPackData current;
};

}
