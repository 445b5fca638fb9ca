#include "content/language/Localization.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/Onlooker.h"
#include "engine/input/ScrollView.h"
#include "engine/input/Toggle.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/letters/Label.h"
#include "island/build/BuildCategoryView.h"
#include "island/build/BuildDialView.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/managers/BuildManager.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/ShopManager.h"
#include "scenes/island/Canvases.h"
#include "support/Island.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/views/BuildTabView.h"
#include "ui/views/GameMember.h"
#include "ui/views/Tag.h"

#include <fmt/format.h>
#include <sstream>

using namespace Engine;

namespace ThornwakeIsland
{

using Data::Build;
using Data::Collection;

// The dial with its handle, without the rest of the game. Whoever plays has 60 gems, and Adam can build.
class Buildings : public Island
{
protected:
    Buildings()
    {
        stage.Add("island",
                  [](Node& root)
                  {
                      Camera& main = root.AddChild("main camera").Add<Camera>();
                      Camera& build = root.AddChild("build camera").Add<Camera>();
                      build.SetEnabled(false);
                      IslandScreen::Cameras cameras{.Main = &main, .Map = nullptr, .Build = &build};
                      IslandScreen::AddCamp(root, cameras);
                      IslandScreen::AddCanvas(root, "resource canvas", &main, 2);
                      IslandScreen::AddBuild(root, cameras);
                      IslandScreen::AddOverlays(root, cameras);
                  });
        dial = GameMember::Find<BuildDialView>();
        dial->Init();
    }
    ~Buildings() override { GameNavigation::Destroy(); }

    // "hut Utility 1 2": a building's name, category, level and place within the level.
    void Begin(std::initializer_list<const char*> sites)
    {
        std::string content =
            "<resource id='resource_gem'><amount current='60' max='999'/></resource>"
            "<resource id='resource_food'><amount max='500'/></resource>"
            "<person id='adam'><vanilla/><energy current='50' max='50'/><skill type='build' current='9' max='10'/></person>";
        for (std::string site : sites)
        {
            std::istringstream words(site);
            std::string id, category, level, order;
            words >> id >> category >> level >> order;
            content += fmt::format("<build id='{0}'><tier id='{0}' category='{1}' level='{2}' order='{3}'/><amount max='900'/>"
                                   "<duration minutes='9'/></build>",
                                   id, category, level, order);
        }
        Start(Compile(content + "<init><unlock><all id='build'/><all id='person'/></unlock></init>"));
        ShopManager::Load();
        manager.Load();
        dial->Load();
        stage.Run(1);
    }

    void Open()
    {
        dial->Open();
        stage.Run(1.5);
    }

    // The cards of a page and the lines between them, from top to bottom.
    std::string Cards(size_t page) const
    {
        std::string names;
        for (Node* row : dial->pages[page]->Content()->LiveChildren())
            if (row->IsActive()) names += row->Get<BuildView>() ? row->Get<BuildView>()->Model()->Id.Value() + " " : "| ";
        return names;
    }

    static Build* Site(const char* id) { return Collection::GetObject<Build>(id); }
    static int Gems() { return Logic::ItemExtension::Available(Collection::GetObject<Data::Item>("resource_gem")); }
    static void SetGems(float gems) { Collection::GetObject<Data::Item>("resource_gem")->Amount->RawCurrent = gems; }
    static bool IsBuilt(const char* id) { return Logic::BaseExtension::IsFull(Site(id)->Amount); }

    void Tap(const Node& node)
    {
        stage.Tap(node);
        stage.Run(0.8);
    }
    void TapTwice(const Node& node)
    {
        const Vec2 finger = node.WorldPosition();
        for (int taps = 0; taps < 2; ++taps)
        {
            stage.Press(finger);
            stage.Release();
            stage.Run(0.2);
        }
    }
    void BuyNow(const char* id) { Tap(*dial->Get(Site(id))->buyNow->Object); }

    Stage stage;
    Logic::BuildManager manager;
    BuildDialView* dial = nullptr;
};

TEST_F(Buildings, StandOnTheirPagesByCategoryLevelAndPlace)
{
    struct Case
    {
        const char* What;
        std::initializer_list<const char*> Sites;
        const char *Buildings, *Things;
    };
    for (const Case& c : {
             Case{"one category", {"b Utility 1 2", "a Utility 1 1"}, "a b ", ""},
             Case{"three categories", {"mill Labor 1 1", "hut Utility 1 1", "tower Special 1 1"}, "tower | hut | mill ", ""},
             Case{"levels first, then places", {"c Labor 2 1", "b Labor 1 2", "a Labor 1 1", "d Labor 2 2"}, "a b c d ", ""},
             Case{"as the game has them", {"x Skill 1 1", "y Skill 1 1"}, "x y ", ""},
             Case{"on two pages", {"axe Tool 1 1", "hut Utility 1 1", "hat Hat 1 1"}, "hut ", "axe | hat "},
             Case{"on none", {"idea None 1 1", "hut Utility 1 1"}, "hut ", ""},
         })
    {
        Begin(c.Sites);
        EXPECT_EQ(Cards(0), c.Buildings) << c.What;
        EXPECT_EQ(Cards(1), c.Things) << c.What;
        dial->Unload();
    }

    // Eleven buildings of one level: the twelfth place of the game outweighs no order.
    Begin({"a Labor 1 2", "b Labor 1 2", "c Labor 1 2", "d Labor 1 2", "e Labor 1 2", "f Labor 1 2", "g Labor 1 2", "h Labor 1 2",
           "i Labor 1 2", "j Labor 1 2", "k Labor 1 2", "l Labor 1 1"});
    EXPECT_EQ(Cards(0), "l a b c d e f g h i j k ");
}

TEST_F(Buildings, LeaveWhoeverLooksAroundInPeace)
{
    Begin({"hut Utility 1 1", "mill Labor 1 1", "axe Tool 1 1"});
    Site("axe")->IsNew = Site("mill")->IsNew = true;
    dial->Refresh();
    stage.Run(0.1);
    EXPECT_EQ(dial->HandleView()->Object->AllBelow<Tag>().size(), 1);
    Open();
    EXPECT_EQ(dial->HandleView()->Object->AllBelow<Tag>().size(), 0);
    EXPECT_EQ(dial->pages[0]->tab->Count(), 1);
    EXPECT_EQ(dial->pages[1]->tab->Count(), 1);

    // The chosen building is on the first page. A change of the game doesn't turn back to it.
    Tap(*dial->pages[1]->tab->Object);
    dial->Refresh();
    stage.Run(0.5);
    EXPECT_TRUE(dial->pages[1]->Object->IsShown());
    EXPECT_FALSE(Site("mill")->IsNew) << "what was new has been seen";

    // A long press only chooses. A tap closes the dial, too.
    Vec2 card = dial->Get(Site("axe"))->Object->WorldPosition() + Vec2{-80, -60};
    stage.Press(card);
    stage.Run(0.5);
    stage.Release();
    stage.Run(1);
    EXPECT_EQ(dial->CurrentModel(), Site("axe"));
    EXPECT_EQ(dial->HandleView()->Model(), Site("axe"));
    EXPECT_TRUE(dial->IsOpen());
    stage.Press(card);
    stage.Release();
    stage.Run(1);
    EXPECT_FALSE(dial->IsOpen());

    Open();
    EXPECT_TRUE(dial->pages[1]->Object->IsShown()) << "it opens where the chosen one is";
}

TEST_F(Buildings, CloseWhenTheyHaveOpened)
{
    Begin({"hut Utility 1 1"});
    EXPECT_EQ(dial->HandleView()->Object->Position().Y, 28);
    dial->Open();
    stage.Run(0.3);
    dial->Close();
    stage.Run(0.3);
    EXPECT_TRUE(dial->IsOpen());
    stage.Run(2);
    EXPECT_FALSE(dial->IsOpen());
    EXPECT_EQ(dial->HandleView()->Object->Position().Y, 28);
    EXPECT_FALSE(stage.Sees("list"));
    EXPECT_FALSE(dial->buildCamera->Enabled());
    EXPECT_EQ(GameNavigation::Count(), 0);
}

// As when a game begins in which something was finished meanwhile.
TEST_F(Buildings, BringBackAHandleThatBurnsWhileItComesIn)
{
    Begin({"hut Utility 1 1"});
    Data::Amount& work = *Site("hut")->Amount;
    work.RawCurrent = work.Max;
    dial->Refresh();
    stage.Run(2);
    EXPECT_EQ(dial->HandleView()->Object->Position().Y, -110);
    work.RawCurrent = 0;
    dial->Refresh();
    stage.Run(0.2);
    dial->Run(dial->CloseHandleForBurn(0, 0));
    stage.Run(0.5);
    dial->Refresh();
    stage.Run(2);
    EXPECT_EQ(dial->HandleView()->Object->Position().Y, 28);
}

TEST_F(Buildings, AreFinishedAtOnceOnlyByWhoPays)
{
    Begin({"hut Utility 1 1", "mill Labor 1 1"});
    int price = ShopManager::GetInstantBuyFull(Site("hut"))->Sum.Required;
    ASSERT_GT(price, GlobalSettings::GetValue(GlobalSettings::RUSH_CONFIRM_THRESHOLD)) << "or nobody asks";
    SetGems(float(price));
    Open();

    // The gems go while the player thinks.
    BuyNow("hut");
    ASSERT_TRUE(stage.Sees("confirmation"));
    SetGems(1);
    Tap(*Onlooker().Find("yes"));
    EXPECT_FALSE(IsBuilt("hut"));
    EXPECT_EQ(Gems(), 1);

    SetGems(float(price) + 5);
    BuyNow("hut");
    Tap(*Onlooker().Find("yes"));
    EXPECT_TRUE(IsBuilt("hut"));
    EXPECT_EQ(Gems(), 5);
    stage.Run(3);
    EXPECT_FALSE(dial->IsOpen()) << "the camp is where it can be seen";
    EXPECT_EQ(dial->CurrentModel(), Site("mill"));
    EXPECT_EQ(Cards(0), "mill ");
}

// The next card moves up, just to where the finger is.
TEST_F(Buildings, ADoubleTapFinishesOnlyOne)
{
    Begin({"hut Utility 1 1", "mill Utility 1 2"});
    Site("hut")->Amount->RawCurrent = 899; // for less than one is asked about
    SetGems(999);
    Open();
    TapTwice(*dial->Get(Site("hut"))->buyNow->Object);
    EXPECT_TRUE(IsBuilt("hut"));
    EXPECT_FALSE(stage.Sees("confirmation"));
}

TEST_F(Buildings, KeepPearlsAndMedicineInStock)
{
    Begin({"hut Utility 1 1"});
    Data::World& world = *Collection::World();
    auto refresh = [&]
    {
        dial->Refresh();
        stage.Run(0.1);
    };
    refresh();
    EXPECT_EQ(manager.Models().size(), 1);
    world.UsePearls = world.UseHeal = true;
    refresh();
    refresh();
    EXPECT_EQ(manager.Models().size(), 7) << "three of each";
    EXPECT_EQ(world.PearlLevel, 3);

    // Who makes a potion pays what it costs, without gems; then there is another one to be made.
    Build* potion = dial->OnePotion();
    Open();
    Tap(*dial->pages[1]->tab->Object);
    Data::Item* paid = potion->Cost[0]->Item;
    const float price = potion->Cost[0]->Max;
    paid->Amount->RawCurrent = paid->Amount->Max;
    TapTwice(*dial->Get(potion)->buyNow->Object);
    stage.Run(3);
    EXPECT_EQ(paid->Amount->Current(), paid->Amount->Max - price);
    EXPECT_EQ(Gems(), 60);
    EXPECT_NE(dial->OnePotion(), potion);
    EXPECT_EQ(dial->CurrentModel(), dial->OnePotion());
    EXPECT_EQ(manager.Models().size(), 7);

    // At the highest level there are no more.
    world.PearlLevel = 100;
    for (Build* build : std::vector(manager.Models()))
        if (build->Generated == "pearl") Collection::RemoveObject(build);
    refresh();
    EXPECT_EQ(manager.Models().size(), 4);
}

TEST_F(Buildings, TheChosenOneHasAFrameInTheColourOfTheDial)
{
    dial->outlineColor = Rgba{1, 0, 0, 1};
    Begin({"hut Utility 1 1"});
    EXPECT_EQ(dial->Get(Site("hut"))->selectorImage->Get<Image>()->Color.G, 0);
}

TEST_F(Buildings, FoldTheNamesOfTheirTabsAwayInEveryLanguage)
{
    Begin({"hut Utility 1 1", "net Tool 1 1"});
    Open();
    dial->Close();
    stage.Run(1.5);
    Localization::SetLanguage("ru");
    Open();
    const BuildTabView& folded = *dial->pages[1]->tab;
    EXPECT_FLOAT_EQ(folded.textHorizontalView->Spacing, -folded.text->WidthWanted().Preferred);
    Localization::SetLanguage("en");
}

TEST_F(Buildings, CanLieInAHeap)
{
    const std::vector<const char*> names = {"hut", "well", "oven", "shed"};
    Begin({"hut Utility 1 2", "well Utility 1 5", "oven Utility 1 1", "shed Utility 1 2"});
    Heap<BuildView> heap(int(names.size()));
    for (const char* name : names) heap.Add(dial->Get(Site(name)));
    std::string orders;
    while (heap.Count() > 0) orders += std::to_string(heap.RemoveFirst()->Model()->Tier->Order);
    EXPECT_EQ(orders, "5221") << "two are equal";
}

TEST_F(Buildings, WhatABuildingIsReplacedByIsChosen)
{
    Begin({"hut Utility 1 1", "well Utility 1 2", "house Utility 2 1"});
    Play("<lock><one id='house'/></lock>");
    dial->Select(Site("well"));
    Play("<upgrade from='hut' to='house'/>");
    stage.Run(1);
    EXPECT_EQ(dial->CurrentModel(), Site("house"));
    EXPECT_EQ(dial->baseHandleView->Model(), Site("house"));
}

}
