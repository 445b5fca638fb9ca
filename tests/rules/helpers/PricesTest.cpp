/*
 * Follows a price from its making to its payment. A building's cost is a list of item amounts,
 * which can be written in the content, worked out from the stock at unlocking or lowered by a
 * modifier, and paying takes them from the island's items. Stock and prices are floats, yet they
 * are shown to the player as whole numbers, so many cases sit where rounding could make the two
 * disagree.
 */
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "support/Island.h"

#include <limits>

namespace ThornwakeIsland
{

using Data::Collection;
using namespace Logic;

class Prices : public Island
{
protected:
    // A hut for these amounts of wood, on an island that has so much of it.
    Data::Build* Hut(float stock, std::vector<float> prices)
    {
        std::string lines;
        for (float price : prices) lines += "<itemAmount id='wood' max='" + std::to_string(price) + "'/>";
        Start(Compile("<build id='hut'><cost>" + lines + "</cost></build>"));
        wood = Collection::GetObject<Data::Item>("wood");
        // The cap is raised along with a large stock, so that the stock is never above it; with
        // percentMax this cap is also what the share is taken of.
        wood->Amount->Max = std::max(stock, 100.f);
        wood->Amount->RawCurrent = stock;
        return Collection::GetObject<Data::Build>("hut");
    }

    Data::Item* wood = nullptr;
};

TEST_F(Prices, ArePaidFromTheStock)
{
    struct Case
    {
        float Stock;
        std::vector<float> Prices;
        bool CanPay, Pays;
        float Left;
    };
    // A building without a cost is paid at once, and fractions are compared unrounded, so 10.2
    // does not cover 10.5. With 15 and 15 against 20, CanPay looks at each price alone and agrees,
    // but Pay takes the first and finds only 5 for the second. So its result has to be checked
    // even after CanPay.
    for (const Case& c : {
             Case{20, {5}, true, true, 15}, Case{20, {5, 10}, true, true, 5}, Case{20, {}, true, true, 20}, Case{4, {5}, false, false, 4},
             Case{10.2f, {10.5f}, false, false, 10.2f}, Case{10.5f, {10.5f}, true, true, 0.5f},
             Case{20, {15, 15}, true, false, 5}, // each alone is covered
         })
    {
        Data::Build* hut = Hut(c.Stock, c.Prices);
        EXPECT_EQ(LocationExtension::CanPay(hut), c.CanPay) << c.Stock;
        EXPECT_EQ(LocationExtension::Pay(hut), c.Pays) << c.Stock;
        EXPECT_EQ(LocationExtension::IsPayed(hut), c.Pays) << c.Stock;
        EXPECT_EQ(wood->Amount->RawCurrent, c.Left) << c.Stock;
    }
}

TEST_F(Prices, MayHoldGems)
{
    Start(Compile(
        "<resource id='resource_gem'/><build id='tent'><cost><itemAmount id='wood' max='5'/></cost></build>"
        "<build id='villa'><cost><itemAmount id='wood' max='5'/><itemAmount id='resource_gem' max='1'/></cost></build><build id='hut'/>"));
    for (auto [id, hasGems] : {std::pair("tent", false), {"villa", true}, {"hut", false}})
        EXPECT_EQ(LocationExtension::ContainsGemCost(Collection::GetObject<Data::Build>(id)), hasGems) << id;
}

TEST_F(Prices, OfWhatTheIslandDoesNotHaveCantBePaid)
{
    Data::Build* hut = Hut(20, {5});
    // The stock of 20 would cover the price of 5, so a refusal can only come from the item being
    // gone.
    Collection::RemoveObject(wood);
    EXPECT_FALSE(LocationExtension::CanPay(hut));
}

TEST_F(Prices, MayBePartsOfTheStock)
{
    struct Case
    {
        float Stock;
        const char* Of;
        float Part, Price;
    };
    // The share is rounded like any cost: 567.8 goes down to 567, and 1234.5 to 1000. A negative
    // share is rounded before its sign is dropped, so -567.8 becomes -568 and costs 568.
    for (const Case& c : {
             Case{5678, "percentCurrent", 0.1f, 567},
             Case{5678, "percentCurrent", -0.1f, 568},
             Case{12345, "percentCurrent", 0.1f, 1000},
             Case{2500000, "percentMax", 0.5f, 1250000},
         })
    {
        Data::Build* hut = Hut(c.Stock, {5});
        auto* part = hut->DynamicCost.Add(New<Data::ItemModifier>());
        part->Item = wood;
        part->TargetCurrent = c.Of;
        // Both shares are set alike, and the target named above decides whether the stock or its
        // cap is the base.
        part->PercentCurrent = part->PercentMax = c.Part;
        // The share becomes a price only now, from the stock at this moment, and stands in place
        // of the 5 from the content.
        LocationExtension::Unlock(hut);
        EXPECT_EQ(hut->Cost[0]->Max, c.Price) << c.Stock;
    }
}

TEST_F(Prices, StayWholeWhenTheyFall)
{
    // Half a price is rounded up: 2.5 becomes 3 and 0.5 becomes 1, so a cheap thing does not end
    // up free.
    for (auto [price, half] : {std::pair{5, 3.f}, {6, 3.f}, {1, 1.f}})
    {
        Data::Build* hut = Hut(2, {float(price)});
        Play("<itemAmountModifier max='percentMax' percentMax='-0.5'><one id='hut'/></itemAmountModifier>");
        EXPECT_EQ(hut->Cost[0]->Max, half);
        // With 2 in stock, a price of 3 has 3 missing and can't be paid, while a price of 1 can.
        // If the two were rounded differently, the number shown and the answer could part.
        EXPECT_EQ(LocationExtension::CanPay(hut), ItemExtension::Missing(hut->Cost[0]) <= 2) << "what can't be paid is missing";
    }
}

TEST_F(Prices, AreCountedInWholeUnits)
{
    Data::Build* hut = Hut(7.9f, {10});
    EXPECT_EQ(ItemExtension::Available(wood), 7);
    // Of 10 with 2.5 given, 7.5 are open and count as 7, but a modifier that takes 12.5 counts as
    // 13.
    hut->Cost[0]->RawCurrent = 2.5f;
    EXPECT_EQ(ItemExtension::Missing(hut->Cost[0]), 7);
    Data::ItemModifier cost;
    cost.Current = -12.5f;
    EXPECT_EQ(ItemExtension::Missing(cost), 13);

    // This is one more than an int can hold, so the count has to stop at the largest int, for
    // converting the float directly would be undefined.
    wood->Amount->Max = wood->Amount->RawCurrent = 2147483648.f; // as much as content can give
    EXPECT_EQ(ItemExtension::Available(wood), std::numeric_limits<int>::max());
    // The number is 128 below the cap, the nearest smaller value a float can hold, so it passes
    // into a float unchanged and stays under the cap.
    EXPECT_FALSE(ItemExtension::IsOverCap(wood, 2147483520));
}

}
