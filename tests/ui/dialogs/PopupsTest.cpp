#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/shop/ShopManager.h"
#include "scenes/templates/Dialogs.h"
#include "shop/PartPopupView.h"
#include "support/Island.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/messages/PopupManagerView.h"

namespace ThornwakeIsland
{

using Data::Collection;

// Bells cost 50 gems, buttons 5; the player has 60.
class Popups : public Island
{
protected:
    Popups()
    {
        Start(Compile(R"(
            <resource id='resource_gem'><amount current='60' max='9999'/><iconInfo><icon id='icons_diamond'/></iconInfo></resource>
            <part id='bell'><amount max='9'/></part><part id='button'><amount max='9'/></part>
            <shopItem id='bells' type='part'><cost><itemModifier id='resource_gem' current='-50'/></cost>
                <gain id='bell' value='1'><itemModifier id='bell' current='1'/></gain></shopItem>
            <shopItem id='buttons' type='part'><cost><itemModifier id='resource_gem' current='-5'/></cost>
                <gain id='button' value='1'><itemModifier id='button' current='1'/></gain></shopItem>)"));
        ShopManager::Load();
        stage.Add("game",
                  [](Engine::Node& root)
                  {
                      root.AddChild("camera").Add<Engine::Camera>();
                      AddDialogs(root);
                  });
    }

    void Open(const char* id)
    {
        PartPopupView::CreatePartPopup(Collection::GetObject<Data::Part>(id));
        stage.Run(0.6);
    }

    void Tap(const char* what)
    {
        stage.Tap(*stage.Find(what));
        stage.Run(0.6);
    }

    static Data::Item* Item(const char* id) { return Collection::GetObject<Data::Item>(id); }
    static int Stock(const char* id) { return int(Item(id)->Amount->Current()); }

    Engine::Stage stage;
};

TEST_F(Popups, SellPartsAndAskBeforeALargePrice)
{
    Open("button");
    Tap("button/body/buy");
    EXPECT_EQ(Stock("button"), 1);
    EXPECT_FALSE(stage.Sees("popups"));

    Open("bell");
    Tap("bell/body/buy");
    EXPECT_EQ(Stock("bell"), 0);
    Tap("confirmation/body/yes");
    EXPECT_EQ(Stock("bell"), 1);
    EXPECT_EQ(Stock("resource_gem"), 5);
    EXPECT_FALSE(stage.Sees("popups"));
}

TEST_F(Popups, StandOnceEachAndCloseTogether)
{
    Open("bell");
    Open("bell");
    Open("button");
    EXPECT_EQ(GameNavigation::Count(), 2);
    stage.Press({0, -230}), stage.Release(); // beside them
    EXPECT_EQ(GameNavigation::Count(), 0);
    stage.Run(0.6);
    EXPECT_FALSE(stage.Sees("popups"));

    Open("bell");
    GameNavigation::Back();
    stage.Run(0.6);
    EXPECT_FALSE(stage.Sees("popups"));

    Open("bell");
    GameNavigation::Unload();
    PopupManagerView::instance->Unload();
    stage.Run(0.6);
    EXPECT_FALSE(stage.Sees("popups"));
}

}
