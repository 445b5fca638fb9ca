#include "scenes/shop/OfferPieces.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "rules/work/Hourglass.h"
#include "scenes/shop/ShopPieces.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Widgets.h"
#include "shop/offers/GoOnlineHint.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/ValuePackButton.h"
#include "shop/offers/ValuePackData.h"
#include "shop/tiles/PriceLabel.h"
#include "ui/stats/TimeStatView.h"
#include "ui/text/FontReplace.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

TimeStatView& OfferPieces::AddTimer(Node& parent, Vec2 place, float letters)
{
    Node& node = parent.AddChild("time");
    node.SetPosition(place);
    node.SetSize({64, 14});
    TimeStatView& view = node.Add<TimeStatView>();
    view.iconImage = Picture(node, "clock_1", {-24, 0}).Get<Image>();
    for (const char* tick : {"clock_1", "clock_2", "clock_3", "clock_4"}) view.clockImages.push_back(Sprites::Get(tick));
    view.statText = &Words(node, "", {9, 0}, {48, 14}, Claret, letters);
    view.statText->Alignment = Align::Left;
    return view;
}

OfferBuyButtonView& OfferPieces::AddBuyButton(Node& parent, Vec2 place, Vec2 size, bool hadAnotherPrice)
{
    Node& node = Piece(parent, "button", place, size);
    node.Name = "get";
    OfferBuyButtonView& view = node.Add<OfferBuyButtonView>();
    view.ground = node.Get<Image>();
    view.affordable = Sprites::Get("button");
    view.tooDear = Sprites::Get("card");
    view.button = &Heard(node.Add<Button>());
    view.button->Picture = view.ground;
    view.price = &ShopPieces::AddStamps(*view.button);

    view.before = &node.AddChild("before");
    view.before->SetPosition({size.X / 2 - 16, 1});
    view.beforeText = &Words(*view.before, "", {}, {20, 12}, Claret, 9);
    view.beforeText->Object->Get<FontReplace>()->Replace("en");
    Node& line = view.before->AddChild("line");
    line.SetSize({20, 1});
    line.Add<Image>().Color = Claret;
    line.Get<Image>()->CatchesInput = false;
    if (hadAnotherPrice) view.price->Object->SetSizeDelta({-24, 0});
    if (hadAnotherPrice) view.price->Object->SetPosition({-12, 1});

    view.badge = &Piece(node, "badge", {-12, 1}, {34, 14});
    view.badge->SetAnchors({1, 1}, {1, 1});
    view.badgeText = &Words(*view.badge, "", {0, 0}, {30, 12}, Cream, 9);
    return view;
}

Node& OfferPieces::AddGoOnline(Node& parent, Vec2 place, Vec2 size)
{
    constexpr int GoOnline = 677;
    Node& hint = parent.AddChild("go online");
    hint.SetPosition(place);
    hint.SetSize(size);
    hint.Add<CanvasGroup>();
    hint.Add<GoOnlineHint>();
    Words(hint, GoOnline, {}, size, Claret, 9);
    return hint;
}

void OfferPieces::PutOnOffer(ValuePackData& pack)
{
    pack.settings.start = Data::Hourglass::ProjectedNow();
    pack.settings.end = pack.settings.start + TimeSpan::FromHours(12);
    pack.settings.isDiscounted = true;
}

void OfferPieces::AddOfferButton(Node& canvas)
{
    canvas.AddChild("offers button",
                    [](Node& node)
                    {
                        node.SetAnchors({0, 1}, {0, 1});
                        node.SetPosition({18, -147});
                        node.SetSize({26, 26});
                        ValuePackButton& view = node.Add<ValuePackButton>();
                        view.sign = Picture(node, "offer_post").Get<Image>();
                        view.counterView = &AddCounter(node);
                        Button& button = Heard(node.Add<Button>());
                        button.Picture = view.sign;
                        button.Clicked.Add(&view, &ValuePackButton::OnClick);
                    });
}

}
