#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/GridLayout.h"
#include "island/labor/LaborTrackerView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "ui/stats/ItemStatViews.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void BuildItemModifierStat(Node& node)
{
    node.SetSize({96, 24});
    Node& ground = Piece(node, "well", {}, {96, 24});
    ItemModifierStatView& view = node.Add<ItemModifierStatView>();
    view.iconImage = Picture(ground, "icons_food", {-34, 0}).Get<Image>();
    view.statText = &Words(ground, "", {12, 0}, {64, 16}, Fern);
    view.statText->Alignment = Align::Left;
}

static void AddLaborTracker(DialogCanvas& canvas)
{
    constexpr int WhileYouWereAway = 30764;
    LaborTrackerView& view = AddWindow<LaborTrackerView>(canvas, "labor tracker", WhileYouWereAway, 244);
    auto atTop = [](Node& node) -> Node&
    {
        node.SetAnchors({0.5f, 1}, {0.5f, 1});
        return node;
    };
    atTop(Picture(Body(view), "crate", {-38, -66}));
    atTop(Picture(Body(view), "barrel", {34, -66}));
    atTop(Picture(Body(view), "sacks", {0, -68}));

    Node& items = atTop(Body(view).AddChild("items"));
    items.SetPivot({0.5f, 1});
    items.SetPosition({0, -110});
    GridLayout& grid = items.Add<GridLayout>();
    grid.CellSize = {96, 24};
    grid.Spacing = {8, 4};
    grid.Columns = 2;
    items.Add<FitToContent>();
    view.itemsContainter = &items;

    Button& ok = Key(Body(view), "ok", Texts::Ok, {0, 42}, {110, 32});
    ok.Object->SetAnchors({0.5f, 0}, {0.5f, 0});
    CloseWith(ok, view);
}

static void ShowLaborTracker(Node&)
{
    Logic::LaborGain::Production made;
    for (const char* id : {"resource_food", "resource_wood", "resource_stone", "resource_rope", "resource_metal"})
        made.Set(Data::Collection::GetObject<Data::Item>(id), 1250);
    auto gain = std::make_shared<Logic::LaborGain>();
    gain->Add(made);
    LaborTrackerView::Show(gain, {});
}

static void Register()
{
    Pool::Named("stats").Register("ItemModifierStatView", &BuildItemModifierStat);
}

extern const Exhibit WhileAway{.Register = &Register, .AddTo = &AddLaborTracker, .Pages = {{"ItemModifierStatView", &ShowLaborTracker}}};

}
