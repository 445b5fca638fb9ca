#pragma once

#include "rules/shop/DailyPack.h"
#include "rules/shop/DailyReward.h"
#include "shop/offers/ValuePackData.h"

namespace ThornwakeIsland
{

// Today's post: a parcel with something else in it every day. It can be taken once a day.
class ValuePackDailyData : public ValuePackData
{
public:
    ValuePackDailyData();

    void SetData(const DailyRewardData& day); // packs it when this is another day

    std::vector<std::string> SkuList() const override;
    std::string Sku() const override { return SkuList()[size_t(current.packType)]; }
    std::string BundleTitle() const override;
    std::vector<PackItemData> PackItems() const override;
    void OnPurchase(const std::string& sku) override;

private:
    std::string News(const DailyPackData& pack) const;

    DailyPackData current;
};

}
