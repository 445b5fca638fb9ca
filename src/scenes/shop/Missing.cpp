#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/layout/GridLayout.h"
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
    node.SetSize({60, 50});
    Piece(node, "well", {}, {}).Stretch();
    MissingItemView& view = node.Add<MissingItemView>();
    view.image = Picture(node, "icons_diamond", {0, 7}).Get<Image>();
    view.text = &Words(node, "", {0, -15}, {54, 14}, Brick);
}

static void AddMissing(DialogCanvas& canvas)
{
    constexpr int StillMissing = 30776;
    MissingView& view = AddWindow<MissingView>(canvas, "missing", StillMissing, 244);
    Node& items = Body(view).AddChild("items");
    items.Stretch();
    items.SetSizeDelta({-20, -92});
    items.SetPosition({0, 18});
    GridLayout& grid = items.Add<GridLayout>();
    grid.CellSize = {60, 50};
    grid.Spacing = {8, 6};
    grid.Columns = 3;
    grid.Alignment = Align::Center;
    view.itemsContainter = &items;

    Button& buy = Key(Body(view), "buy", 0, {0, 32}, {130, 34}, "button_gem");
    buy.Object->SetAnchors({0.5f, 0}, {0.5f, 0});
    buy.Clicked.Add(&view, &MissingView::Purchase);
    view.buttonImage = buy.Object->Get<Image>();
    view.buttonText = buy.Object->GetBelow<Label>();
    view.payButtonSprite = Sprites::Get("button_gem");
    view.payTextColor = Cream;
    view.buyGemsSprite = Sprites::Get("button");
    view.buyGemsTextColor = Ink;
}

static MissingItem Line(const char* item, int required)
{
    return {.Item = Data::Collection::GetObject<Data::Item>(item), .Required = required};
}

static void ShowMissing(Node&)
{
    auto info = std::make_shared<MissingInfo>();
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

static void Register()
{
    Pool::Named("views").Register("MissingItem", &BuildMissingItem);
}

extern const Exhibit Missing{
    .Register = &Register, .AddTo = &AddMissing, .Pages = {{"MissingItem", &ShowMissing}, {"MissingItem few gems", &ShowMissingGems}}};

}
