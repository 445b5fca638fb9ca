#include "scenes/shop/ShopPieces.h"

#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/LayoutElement.h"
#include "scenes/templates/Pieces.h"
#include "shop/tiles/PriceLabel.h"
#include "ui/text/FontReplace.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

Button& ShopPieces::AddBuyButton(Node& parent, const char* name, const char* picture, float height)
{
    Node& node = Piece(parent, picture, {}, {0, height});
    node.Name = name;
    node.Add<LayoutElement>().Preferred = {-1, height};
    Button& button = node.Add<Button>();
    button.Picture = node.Get<Image>();
    return button;
}

Label& ShopPieces::AddPrice(Button& button)
{
    bool isViolet = button.Object->Get<Image>()->Picture == Sprites::Get("button_gem");
    Label& words = Words(*button.Object, "", {}, {}, isViolet ? Cream : Ink);
    words.Object->Stretch();
    words.Object->SetPosition({0, 1});
    words.Object->SetSizeDelta({-12, -8});
    words.Wrap = false;
    return words;
}

PriceLabel& ShopPieces::AddStamps(Button& button)
{
    Node& row = button.Object->AddChild("price");
    row.Stretch();
    row.SetPosition({0, 1});
    HorizontalLayout& line = row.Add<HorizontalLayout>();
    line.Alignment = Align::Center;
    line.Spacing = 9;
    line.FitChildren = {true, true};
    PriceLabel& price = row.Add<PriceLabel>();
    price.words = &Words(row, "", {}, {});
    price.words->Wrap = false;
    price.words->TooLong = Overflow::Show;
    price.stamp = &Picture(row, "stamp_small");
    price.stamp->Add<LayoutElement>().Preferred = price.stamp->Size();
    price.number = &Words(*price.stamp, "", {}, {20, 12}, Claret, 9);
    price.number->Object->Get<FontReplace>()->Replace("en");
    return price;
}

}
