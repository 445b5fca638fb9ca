#pragma once

#include "content/records/Modifier.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland
{

enum class DailyRewardType
{
    Common,
    Rare,
    Epic
};

struct DailyRewardItem
{
    int Chance = 0, Amount = 0;

    template<class Io> void Fields(Io& field)
    {
        field("Chance", Chance);
        field("Amount", Amount);
    }
};

// What may be in a parcel: some of a resource (a part of the store, in percent), gems, or essence. Where no store has room for the
// resource, it is the gems.
struct DailyRewardSet
{
    DailyRewardItem Resource, Gem, Essence;

    Data::ItemModifier Random() const;

    template<class Io> void Fields(Io& field)
    {
        field("Resource", Resource);
        field("Gem", Gem);
        field("Essence", Essence);
    }
};

// What the parcels of a streak are: a digit of Order for each day, which names one of the sets.
struct DailyRewardContent
{
    std::string Order = "0011111122";
    std::vector<DailyRewardSet> Rewards;

    // As a remote text has it. None when it can't be read, or would leave a day without anything.
    static std::optional<DailyRewardContent> Read(std::string_view json);
    static const DailyRewardContent& BuiltIn();

    int Count() const { return int(Order.size()); }
    DailyRewardType GetReward(int position) const; // beyond the last day it stays as good
    Data::ItemModifier GainReward(DailyRewardType type) const { return Rewards[size_t(type)].Random(); }

    template<class Io> void Fields(Io& field)
    {
        field("Order", Order);
        field("Rewards", Rewards);
    }
};

}
