#pragma once

#include "rules/shop/DailyPack.h"
#include "rules/shop/DailyReward.h"
#include "shop/offers/ValuePackData.h"

namespace ThornwakeIsland
{

// Today's post: a parcel with something else in it every day, which can be taken once a day. Where it isn't endless there is one of
// each size instead: the next larger one comes as soon as one is taken, and nothing after the largest.
class ValuePackDailyData : public ValuePackData
{
public:
    ValuePackDailyData();

    bool isEndless = true;

    void SetData(const DailyRewardData& day); // packs it when this is another day, or the next size's turn

    std::vector<std::string> SkuList() const override;
    std::string Sku() const override { return SkuList()[size_t(current.packType)]; }
    std::string BundleTitle() const override;
    std::vector<PackItemData> PackItems() const override;
    bool IsBought() const override { return settings.isBought && (isEndless || current.packType == DailyPackData::Big); }
    void OnPurchase(const std::string& sku) override;

private:
    std::optional<int> NewSize(int day) const; // none: the one that is packed stays
    std::string News(const DailyPackData& pack) const;

    DailyPackData current;
};

}
