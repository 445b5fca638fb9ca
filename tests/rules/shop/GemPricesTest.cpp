#include "rules/shop/ShopManager.h"

#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;

class GemPrices : public Island
{
protected:
    GemPrices()
    {
        std::string resources;
        for (const char* id : {"gem", "food", "wood", "stone", "metal", "coal", "pearl"})
            resources += "<resource id='resource_" + std::string(id) + "'><amount max='200'/></resource>";
        Start(Compile(resources));
    }

    static Data::Resource* Resource(const std::string& name) { return Collection::GetObject<Data::Resource>("resource_" + name); }
};

TEST_F(GemPrices, OfMissingResources)
{
    struct Case
    {
        int Amount;
        const char* Resource;
        int Gems;
    };
    for (const Case& c : {
             Case{100, "food", 25},
             Case{150, "food", 38},
             Case{50, "wood", 14},
             Case{36, "wood", 10},
             Case{1000, "stone", 250},
             Case{1, "coal", 2},
             Case{4448, "metal", 866},
             Case{250000, "food", 3423},
             Case{0, "food", 0},
         })
    {
        MissingItem price = ShopManager::CalculateCost(MissingItem{.Item = Resource(c.Resource), .Required = c.Amount});
        EXPECT_EQ(price.Required, c.Gems) << c.Amount << " " << c.Resource;
        EXPECT_EQ(price.Item, Resource("gem"));
        EXPECT_EQ(ShopManager::CalculateCost(float(c.Amount), Resource(c.Resource)), -c.Gems);
    }
    MissingItem pearls = ShopManager::CalculateCost(MissingItem{.Item = Resource("pearl"), .Required = 7});
    EXPECT_EQ(pearls.Item, Resource("pearl")) << "has no price";
    EXPECT_EQ(pearls.Required, 7);
}

TEST_F(GemPrices, BuyResources)
{
    EXPECT_EQ(ShopManager::CalculateGain(25, Resource("food")), 100);
    EXPECT_EQ(ShopManager::CalculateGain(10, Resource("wood")), 36);
    EXPECT_EQ(ShopManager::CalculateGain(100, Resource("stone")), 200);
}

TEST_F(GemPrices, OfTime)
{
    struct Case
    {
        int Seconds, Rush, Heal;
    };
    for (const Case& c : {Case{-5, 0, 0}, Case{20, 0, 0}, Case{21, -1, -1}, Case{60, -2, -2}, Case{720, -7, -7}, Case{3600, -31, -12},
                          Case{7200, -43, -18}, Case{86400, -307, -150}})
    {
        EXPECT_EQ(ShopManager::CalculateRushCost(c.Seconds, 2), c.Rush) << c.Seconds;
        EXPECT_EQ(ShopManager::CalculateHealCost(c.Seconds, 2), c.Heal) << c.Seconds;
    }
    EXPECT_EQ(ShopManager::CalculateRushCost(nullptr), 0);
}

TEST_F(GemPrices, OfARefillStopAtTheRoomThatIsLeft)
{
    Data::ItemModifier refill;
    refill.Item = Resource("food");
    refill.Item->Amount->RawCurrent = 150;
    EXPECT_EQ(ShopManager::CalculateRefill(&refill, 0.5f)->Current, 50);
    EXPECT_EQ(ShopManager::CalculateRefill(&refill, 0.1f)->Current, 20);
}

TEST_F(GemPrices, OfGiftsAreNearTheLeast)
{
    auto gift = [](float drawn, int min, int max, int exponent)
    {
        Engine::Random::Shared().Feed({drawn});
        return ShopManager::GenerateGems(min, max, exponent).Current;
    };
    EXPECT_EQ(gift(0.5f, 10, 5, 4), 10);
    EXPECT_EQ(gift(0.5f, -3, 10, 0), 10);
    EXPECT_EQ(gift(0.5f, 0, 16, 4), 1);
    EXPECT_EQ(gift(1, 0, 16, 4), 16);
}

}
