#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/VerticalLayout.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "shop/MissingItemView.h"
#include "shop/MissingView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void BuildMissingItem(Node& node)
{
    node.SetSize({0, 40});
    Piece(node, "card", {}, {}).Stretch();
    MissingItemView& view = node.Add<MissingItemView>();
    view.image = Picture(node, "icons_diamond", {-90, 0}).Get<Image>();
    view.name = &Words(node, "", {-24, 8}, {100, 14});
    view.name->Alignment = Align::Left;
    view.text = &Words(node, "", {62, 8}, {72, 14}, Brick);
    view.text->Alignment = Align::Right;
    view.bar = Fill(Bar(node, {12, -8}, {172, 10}), "general_bar_yellow").Object;
}

// A part of the window that keeps its distance from the upper edge, or from the lower one.
static Node& AddPart(Node& body, const char* name, float edge, float height)
{
    Node& part = body.AddChild(name);
    part.SetAnchors({0.5f, edge}, {0.5f, edge});
    part.SetPivot({0.5f, edge});
    part.SetSize({216, height});
    return part;
}

static void AddPlace(MissingView& view, Node& place)
{
    place.SetPosition({0, -14});
    Node& window = Inside(Piece(place, "well", {-70, 0}, {76, 72}));
    view.placeView = &place;
    view.placeImage = Picture(window, "build_house_1").Get<Image>();
    view.placeImage->Object->SetPivot({0.5f, 0.5f});
    view.placeName = &Words(place, "", {41, 24}, {130, 16}, Ink, 12);
    view.placeText = &Words(place, "", {41, -10}, {130, 44}, Claret, 9);
    view.placeName->Alignment = view.placeText->Alignment = Align::Left;
}

static void AddMissing(DialogCanvas& canvas)
{
    constexpr int StillMissing = 30776, RufusIsOut = 46013;
    MissingView& view = AddWindow<MissingView>(canvas, "missing", StillMissing, 252);
    AddPlace(view, AddPart(Body(view), "place", 1, 72));

    view.itemsContainter = &AddPart(Body(view), "items", 1, 0);
    VerticalLayout& column = view.itemsContainter->Add<VerticalLayout>();
    column.Spacing = 6;
    column.FitChildren.Width = column.ExpandChildren.Width = true;
    view.itemsContainter->Add<FitToContent>().Fit = {false, true};

    view.foot = &AddPart(Body(view), "foot", 0, 64);
    Button& buy = Key(*view.foot, "buy", 0, {0, 6}, {216, 39}, "button_gem");
    buy.Clicked.Add(&view, &MissingView::Purchase);
    view.buttonImage = buy.Object->Get<Image>();
    view.buttonText = buy.Object->GetBelow<Label>();
    view.payButtonSprite = Sprites::Get("button_gem");
    view.payTextColor = Cream;
    view.buyGemsSprite = Sprites::Get("button");
    view.buyGemsTextColor = Ink;
    view.remark = Words(*view.foot, RufusIsOut, {0, -32}, {200, 26}, Claret, 9).Object;
}

static MissingItem Line(const char* item, int required)
{
    return {.Item = Data::Collection::GetObject<Data::Item>(item), .Required = required};
}

static void ShowMissing(Node&)
{
    auto info = std::make_shared<MissingInfo>();
    info->Id = "build_house_2";
    for (const char* id : {"resource_wood", "resource_food", "resource_rope", "resource_metal"}) info->Missing.push_back(Line(id, 1250));
    info->Sum = Line("resource_gem", 130);
    info->CanBuy = true;
    MissingView::Show(info);
}

static void ShowMissingGems(Node&)
{
    auto info = std::make_shared<MissingInfo>();
    info->Missing = {Line("resource_wood", 90)};
    info->Sum = Line("resource_gem", 130);
    info->CanBuy = info->BuyGems = true;
    MissingView::Show(info);
}

static void RegisterMissing()
{
    Pool::Named("views").Register("MissingItem", &BuildMissingItem);
}

extern const Exhibit Missing{.Register = &RegisterMissing,
                             .AddTo = &AddMissing,
                             .Pages = {{"MissingItem", &ShowMissing}, {"MissingItem few gems", &ShowMissingGems}}};

}
