#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "island/heal/RehabView.h"
#include "island/people/PeopleIndicator.h"
#include "scenes/shop/ShopPieces.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Stats.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static constexpr float HeadHeight = 36;

// Which of how many guests it is, between two arrows.
static PeopleIndicator& AddIndicator(Node& head)
{
    Node& place = head.AddChild("guest of guests");
    place.SetAnchors({1, 0.5f}, {1, 0.5f});
    place.SetPosition({-55, 0});
    PeopleIndicator& indicator = place.Add<PeopleIndicator>();
    indicator.counter = &place.AddChild("count");
    indicator.peopleCountText = &Words(*indicator.counter, "", {}, {34, 16});
    indicator.left = &Heard(RoundKey(place, "previous guest", "arrow_left", {-37, 0}));
    indicator.right = &Heard(RoundKey(place, "next guest", "arrow_right", {37, 0}));
    indicator.leftArrow = indicator.left->Object;
    indicator.rightArrow = indicator.right->Object;
    return indicator;
}

RehabView& ShopPieces::AddRestHouse(Node& part)
{
    constexpr int LyingDown = 42802;
    RehabView& view = part.Add<RehabView>();
    Node& guests = part.AddChild("guests");
    view.containerTransform = &guests;
    VerticalLayout& lines = guests.Add<VerticalLayout>();
    lines.FitChildren.Width = lines.ExpandChildren.Width = true;
    guests.Add<FitToContent>().Fit = {false, true};

    Node& head = guests.AddChild("head");
    head.SetSize({0, HeadHeight});
    Node& bed = Picture(head, "bed");
    bed.SetAnchors({0, 0.5f}, {0, 0.5f});
    bed.SetPosition({24, 0});
    Label& title = Words(head, LyingDown, {}, {}, Ink, 12);
    title.Object->Stretch();
    title.Object->SetPosition({-29, 0});
    title.Object->SetSizeDelta({-166, -8});
    title.Alignment = Align::Left;
    view.indicator = &AddIndicator(head);

    Node& guest = guests.AddChild("guest");
    view.tile = &AddCard(guest, true);
    Node& column = *guest.Find("column");
    view.stats = &AddStats(column, {}, 0);
    view.watchAdButton = &AddBuyButton(column, "watch", "button", 27);
    view.watchAdText = &AddPrice(*view.watchAdButton);
    Node& postcard = Picture(*view.watchAdButton->Object, "postcard_small");
    postcard.SetAnchors({0, 0.5f}, {0, 0.5f});
    postcard.SetPosition({20, 1});
    return view;
}

}
