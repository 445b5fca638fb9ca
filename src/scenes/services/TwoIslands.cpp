/*
 * Builds the window that shows two saved games side by side and asks the player to choose, and
 * opens it with two made-up games. AddTwoIslands makes the nodes and hands RecoveryView pointers
 * to the parts it has to fill. ShowTwoIslands goes through the view's instance, so the window must
 * have been added first.
 */
#include "engine/draw/Mask.h"
#include "rules/work/Hourglass.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "services/backend/CloudGame.h"
#include "services/backend/RecoveryView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// Returns pointers only; the nodes themselves hang below the card. The picture and two of the
// labels start out empty.
static RecoveryView::Island AddIsland(Node& body, const char* name, int title, float x)
{
    constexpr Vec2 Size{104, 122};
    Node& card = Piece(body, "card", {x, 37}, Size);
    card.Name = name;
    RecoveryView::Island island;
    island.frame = &Piece(card, "card_selected", {}, Size);
    Words(card, title, {0, 48}, {92, 16});
    Node& window = Piece(card, "well", {0, 6}, {90, 62});
    Node& view = window.AddChild("view");
    view.SetSize({86, 58});
    // Cuts off what reaches beyond 86 x 58, which leaves an edge of 2 of the well on each side.
    view.Add<RectMask>();
    island.landmark = &view.AddChild("landmark").Add<Image>();
    Picture(card, "icons_explore", {-32, -34});
    island.places = &Words(card, "", {10, -34}, {68, 16});
    island.day = &Words(card, "", {0, -49}, {92, 12}, Claret, 8);
    return island;
}

static void AddTwoIslands(DialogCanvas& canvas)
{
    constexpr int Title = 46019, Here = 46020, There = 46021, Yes = 46023, No = 46024;
    constexpr int FOUND_DEVICE_GAME = 334, RECOVER_TEXT = 335, WARNING_TEXT = 336;
    RecoveryView& view = AddWindow<RecoveryView>(canvas, "two islands", Title, 256);
    Node& body = Body(view);
    Words(body, FOUND_DEVICE_GAME, {0, 126}, {214, 36});
    view.here = AddIsland(body, "here", Here, -56);
    view.there = AddIsland(body, "there", There, 56);
    Words(body, RECOVER_TEXT, {0, -44}, {220, 16});
    Words(body, WARNING_TEXT, {0, -62}, {220, 14}, Brick, 9);
    Button& yes = Key(body, "yes", Yes, {0, -98}, {216, 36});
    Button& no = Key(body, "no", No, {0, -138}, {216, 36}, "card");
    yes.Clicked.Add(&view, &RecoveryView::OnYesClick);
    no.Clicked.Add(&view, &RecoveryView::OnNoClick);
    view.yes = yes.Object->Get<Image>();
    view.no = no.Object->Get<Image>();
    // The two looks are taken from the keys as they were made: the usual button for yes, the plain
    // card for no.
    view.strong = view.yes->Picture;
    view.weak = view.no->Picture;
    view.Object->Find("close")->SetActive(false); // it wants an answer
}

static void ShowTwoIslands(Node&)
{
    DateTime now = Data::Hourglass::ProjectedNow(), yesterday = now - TimeSpan::FromDays(1);
    // The game here is a day older and has the smaller number, 4 against 11.
    RecoveryView::instance->Show({"", 4, "explore_beach", {yesterday, {}}}, {"", 11, "explore_ridge", {now, {}}}, {});
}

extern const Exhibit TwoIslands{.AddTo = &AddTwoIslands, .Pages = {{"RecoveryView", &ShowTwoIslands}}};

}
