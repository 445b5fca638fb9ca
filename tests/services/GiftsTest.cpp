#include "services/gifts/GiftCommands.h"

#include "content/records/places/Forage.h"
#include "content/store/Collection.h"
#include "rules/shop/ShopManager.h"
#include "rules/shop/StorePurchase.h"
#include "support/Island.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

class GiftCommanding : public Island
{
protected:
    const std::string content = Compile(R"(
            <resource id='resource_food'><amount current='3' max='150'/></resource><resource id='resource_wood'><amount max='100'/></resource>
            <resource id='resource_gem'><amount max='9999'/></resource><resource id='resource_essence'><amount max='9'/></resource>
            <explore id='ridge'><amount max='9'/></explore><person id='adam'><skills><skill type='fight' current='10' max='20'/></skills></person>
            <shopItem id='gems' type='gem'><cost sku='gems.first'/><gain id='resource_gem' value='250'><itemModifier id='resource_gem' current='250'/></gain></shopItem>
            <shopItem id='air' type='gem'><cost sku='air.first'/></shopItem>)");
};

// What a gift changes, whether what stands behind it is still given, and whether it is kept instead.
TEST_F(GiftCommanding, DoWhatTheirCommandsSay)
{
    struct Case
    {
        const char *Command, *About, *Becomes;
        bool GoesOn = true, IsTaken = true;
    };
    const Case cases[] = {
        {R"("item": {"id": "resource_wood", "amount": "7.5"})", "resource_wood", "resource_wood open 7.5/100"},
        {R"("item": {"id": "resource_wood", "amount": 7})", "resource_wood", "resource_wood sealed 0/100", false},
        {R"("item": {"id": "nothing"})", "resource_wood", "resource_wood sealed 0/100"},
        {R"("item": 5)", "resource_wood", "resource_wood sealed 0/100", false},
        {R"("unlock": "ridge")", "ridge", "ridge sealed -", false},
        {R"("potions": 3)", "ridge", "ridge sealed -"},
        {R"("flag": "flag01_r")", "ridge", "ridge sealed -"},
        {R"("pirates": [])", "ridge", "ridge sealed -"},
        {R"("fillRes": {"id": "all"})", "resource_wood", "resource_wood open 100/100"},
        {R"("fillRes": {})", "resource_wood", "resource_wood sealed 0/100"},
        {R"("unlock": {"id": "ridge"})", "ridge", "ridge open -"},
        {R"("lock": {"id": "nobody"})", "ridge", "ridge sealed -"},
        {R"("story": {"storyId": "a"})", "ridge", "ridge sealed -", false},
        {R"("potions": {"num": 3})", "ridge", "ridge sealed -"},
        {R"("bird": {"skill": "Explore", "rarity": "Golden"})", "ridge", "ridge sealed -", false},
        {R"("dailyReward": {})", "ridge", "ridge sealed -"},
        {R"("iap": {"sku": "gems.first"})", "resource_gem", "resource_gem open 250/9999"},
        {R"("iap": {"sku": "air.first"})", "resource_gem", "resource_gem sealed 0/9999", false, false},
        {R"("iap": {"sku": "crown"})", "resource_gem", "resource_gem sealed 0/9999", false, false},
        {R"("flag": {"flagId": "flag01_r"})", "ridge", "ridge sealed -", false, false},
    };
    for (const Case& c : cases)
    {
        SCOPED_TRACE(c.Command);
        Start(content);
        ShopManager::Load();
        std::string commands = "{" + std::string(c.Command) + R"(, "addMemory": {"target": "adam", "id": "what stands behind it"}})";
        EXPECT_EQ(!GiftCommands::ExecuteItem({"gift", commands}), c.IsTaken);
        EXPECT_EQ(Describe(c.About), c.Becomes);
        EXPECT_EQ(Data::Collection::GetObject("adam")->Memory.Count() == 1, c.GoesOn);
    }
}

TEST_F(GiftCommanding, GoOnWhereSomethingCouldNotBeGiven)
{
    Start(content);
    ShopManager::Load();
    const CatalogItem gift{"gift",
                           R"({"item": {"id": "resource_wood", "amount": "7"}, "iap": {"sku": "crown"}, "unlock": {"id": "ridge"}})"};
    std::optional<int> left = GiftCommands::ExecuteItem(gift);
    EXPECT_EQ(left, 1);
    EXPECT_EQ(GiftCommands::ExecuteItem(gift, *left), 1) << "still nobody sells it";
    EXPECT_EQ(Describe("ridge"), "ridge sealed -");

    ShopManager::OnPurchaseValuePack = [](std::string_view sku) { return sku == "crown"; };
    EXPECT_EQ(GiftCommands::ExecuteItem(gift, *left), std::nullopt);
    ShopManager::OnPurchaseValuePack = nullptr;
    EXPECT_EQ(Describe("resource_wood"), "resource_wood open 7/100") << "given once";
    EXPECT_EQ(Describe("ridge"), "ridge open -");
}

TEST_F(GiftCommanding, BringManyPotionsButNotAnyNumber)
{
    for (auto [num, brought] : {std::pair("150", 150u), std::pair("1000000", 1000u)})
    {
        Start(content);
        GiftCommands::ExecuteItem({"gift", fmt::format(R"({{"potions": {{"num": "{}"}}}})", num)});
        EXPECT_EQ(Data::Collection::GetGroup<Data::Forage>("forage").size(), brought);
    }
}

}
