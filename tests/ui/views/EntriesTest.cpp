#include "content/records/people/Person.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/ShopItem.h"
#include "engine/core/Stage.h"
#include "engine/layout/LayoutElement.h"
#include "shop/ShopItemView.h"
#include "support/Island.h"
#include "ui/views/BasicTabView.h"
#include "ui/views/LocationViews.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace ThornwakeIsland
{

namespace
{

class Offer : public ShopItemView<Data::ShopItem>
{
public:
    int bought = 0;
    void HandleCostGain(Logic::CostGain*) override { ++bought; }
};

}

class Entries : public Island
{
protected:
    template<class View> View& Show()
    {
        View* view = nullptr;
        stage.Add("entry", [&](Node& node) { view = &node.Add<View>(); });
        return *view;
    }

    Stage stage;
};

TEST_F(Entries, OfTheShopHearOfTheirOwnPurchasesWhileTheyAreInUse)
{
    Start(Compile(R"(
        <shopItem id='wood_offer' type='resource'><cost/><gain id='wood' value='4'><itemModifier id='wood' current='4'/></gain></shopItem>
        <shopItem id='food_offer' type='resource'><cost/><gain id='food' value='4'><itemModifier id='food' current='4'/></gain></shopItem>)"));
    ShopManager::Load();
    Offer& offer = Show<Offer>();
    auto buyBoth = [&]
    {
        for (const char* id : {"wood_offer", "food_offer"}) ShopManager::onBuy.Raise(ShopManager::Get(ShopManager::Get(id)));
        return std::exchange(offer.bought, 0);
    };
    for (int game = 0; game < 2; ++game)
    {
        offer.Init();
        offer.Init();
        offer.SetModel(ShopManager::Get("wood_offer"));
        EXPECT_EQ(buyBoth(), 1);
        offer.Clear();
        EXPECT_EQ(buyBoth(), 0);
    }
}

TEST_F(Entries, OfPlacesShowThatSomebodyWorksThere)
{
    SideLocationView<Data::Location>& card = Show<SideLocationView<Data::Location>>();
    Node& node = *card.Object;
    card.people = &node.AddChild("people");
    card.backNormal = &node.AddChild("normal");
    card.backSelected = &node.AddChild("selected");
    card.icon = card.iconShadowNormal = card.iconShadowActive = &node.AddChild("icon").Add<Image>();
    card.groupIconImage = &node.AddChild("kind").Add<Image>(Sprites::Get("icons_forage"));

    Data::Assignment work;
    Data::Person worker;
    auto showsPeople = [&](Data::Location& place, Data::Assignment* assignment)
    {
        place.Assignment = assignment;
        card.SetModel(&place);
        return card.people->IsActive();
    };
    Data::Location* beach = New<Data::Location>();
    Data::Location* workshop = New<Data::Labor>();
    EXPECT_FALSE(showsPeople(*beach, nullptr));
    EXPECT_TRUE(showsPeople(*beach, &work));
    EXPECT_FALSE(showsPeople(*workshop, &work)) << "labour always has its assignment";
    work.People.Add(&worker);
    EXPECT_FALSE(showsPeople(*workshop, &work)) << "who shows the badge there counts the people, too";
    card.people->SetActive(true);
    EXPECT_TRUE(showsPeople(*workshop, &work));

    EXPECT_EQ(card.groupIconImage->Object->Size(), Vec2(16, 16));
    card.SetSelected(true);
    EXPECT_TRUE(card.backSelected->IsActive());
    EXPECT_FALSE(card.backNormal->IsActive());
}

TEST_F(Entries, OfATabRowFinishOneMovementBeforeTheNext)
{
    BasicTabView& tab = Show<BasicTabView>();
    tab.layoutElement = &tab.Object->Add<LayoutElement>();
    tab.layoutElement->Flexible = {1, -1};
    tab.Shrink();
    stage.Run(0.1);
    tab.Expand();
    EXPECT_EQ(tab.layoutElement->Flexible.X, 0);
    stage.Run(0.4);
    EXPECT_EQ(tab.layoutElement->Flexible, Vec2(1, -1));
}

}
