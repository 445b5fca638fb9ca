#pragma once

#include <string>

namespace ThornwakeIsland
{

// The parcel that can be taken once a day: gems, two resources, and pearls or potions. What is in it follows from the number of
// the day, so that it is the same whenever one looks.
struct DailyPackData
{
    enum Size
    {
        Small,
        Medium,
        Big
    };
    enum Extra
    {
        Nothing,
        Pearls,
        Potions
    };

    int seed = 0; // the day
    int sequence = 0;
    int packType = Small;
    int gemAmount = 0, resourceOneAmount = 0, resourceTwoAmount = 0;
    int itemType = Nothing, itemAmount = 0;
    std::string resourceOneId, resourceTwoId;

    static constexpr const char* Key = "currentDailyPack";
    static DailyPackData LoadCurrent();
    void SaveCurrent() const;

    // Packs it for another day. With a size, of that size, else of one that is drawn, too.
    void Generate(int day, int size);
    static constexpr int AnySize = -1;

    template<class Io> void Fields(Io& field)
    {
        field("seed", seed);
        field("sequence", sequence);
        field("packType", packType);
        field("gemAmount", gemAmount);
        field("resourceOneAmount", resourceOneAmount);
        field("resourceTwoAmount", resourceTwoAmount);
        field("itemType", itemType);
        field("itemAmount", itemAmount);
        field("resourceOneId", resourceOneId);
        field("resourceTwoId", resourceTwoId);
    }
};

// Which of three tiers of gems can be had: another one each day, and after each purchase.
struct GemPackData
{
    int seed = 0; // the day
    int index = 0;
    int increment = 0; // how many were bought

    static constexpr const char* Key = "currentGemPack";
    static GemPackData LoadCurrent();
    void SaveCurrent() const;

    int Tier() const { return (index + increment + 3) % 3; }

    template<class Io> void Fields(Io& field)
    {
        field("seed", seed);
        field("index", index);
        field("increment", increment);
    }
};

}
