#include "engine/core/Node.h"
#include "engine/input/Button.h"
#include "scenes/island/Canvases.h"
#include "scenes/settings/SettingsKey.h"
#include "scenes/shop/OfferPieces.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Widgets.h"
#include "shop/PeopleButton.h"
#include "shop/ShopButton.h"
#include "ui/game/Game.h"
#include "ui/widgets/CampViewReminderController.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;

// On the right, where they keep out of the handles' way on narrow screens, too.
static void AddShopButtons(Node& canvas)
{
    auto onTheRight = [](Node& node, float fromTheTop)
    {
        node.SetAnchors({1, 1}, {1, 1});
        node.SetPosition({-18, -fromTheTop});
    };
    Button& shop = Pieces::Heard(Pieces::RoundKey(canvas, "shop button", "icons_diamond", {}));
    onTheRight(*shop.Object, 81);
    shop.Clicked.Add(&shop.Object->Add<ShopButton>(), &ShopButton::OnClick);
    AddGate(*shop.Object, "shop");

    PeopleButton& people = AddPeopleButton(canvas, {});
    onTheRight(*people.Object, 114);
}

void AddHud(Node& root, const Cameras& cameras, Game& game, Node& camp)
{
    Node& canvas = AddCanvas(root, "hud canvas", cameras.Main, 1);
    AddResourceBar(AddCanvas(root, "resource canvas", cameras.Main, 2));
    game.main = &canvas;

    AddSettingsKey(canvas, {18, -114}).SetAnchors({0, 1}, {0, 1});
    AddShopButtons(canvas);
    OfferPieces::AddOfferButton(canvas);

    // Everybody is at work: time to look at the camp, without anything in front of it.
    auto toggle = [] { Game::ToggleHandles(true); };
    constexpr Vec2 AboveTheFire{8, -290};
    game.campViewReminderController = &AddCampReminder(camp, AboveTheFire);
    game.campViewReminderController->button->Clicked.Add(&game, toggle);
    Button& close = Pieces::Heard(Pieces::RoundKey(canvas, "close camp", "icons_close", {0, 24})); // beside it floats the bottle
    close.Object->SetAnchors({0.5f, 0}, {0.5f, 0});
    close.Object->SetActive(false);
    close.Clicked.Add(&game, toggle);
    game.closeCampViewButton = close.Object;
}

}
