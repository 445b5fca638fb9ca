#include "engine/core/Pool.h"
#include "engine/draw/RawImage.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/GridLayout.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "scenes/Subjects.h"
#include "scenes/shop/OfferPieces.h"
#include "scenes/templates/Dialogs.h"
#include "scenes/templates/People.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/PackItemView.h"
#include "shop/offers/ValuePackContent.h"
#include "shop/offers/ValuePackView.h"
#include "shop/offers/ValuePacks.h"
#include "shop/tiles/CharacterTile.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static constexpr float TileWidth = 220;

// One of the things that a newcomer brings, as high as its words.
static void BuildPackGoods(Node& node)
{
    constexpr float Width = 107;
    node.SetSize({Width, 0});
    node.Add<LayoutElement>().Preferred = {Width, -1};
    Node& ground = Piece(node, "well", {}, {});
    ground.Stretch();
    ground.Add<LayoutElement>().Ignore = true;
    VerticalLayout& column = node.Add<VerticalLayout>();
    column.Padding = {3, 3, 0, 7};
    column.FitChildren = {true, true};
    column.ExpandChildren.Width = true;

    Node& top = node.AddChild("top");
    top.Add<LayoutElement>().Preferred = {-1, 70};
    PackItemView& view = node.Add<PackItemView>();
    view.star = &top.AddChild("star").Add<RawImage>();
    view.star->Object->SetPosition({0, 4});
    view.star->CatchesInput = false;
    view.image = Picture(top, "gems_bucket", {0, 4}).Get<Image>();
    view.description = &Words(top, "", {0, -28}, {98, 18});
    view.title = &Words(node, "", {}, {}, Ink, 9);
}

// The newcomer: the figure, the skills beside it, and the name below it.
static CharacterTile& AddPerson(Node& content)
{
    Node& node = content.AddChild("person");
    node.SetSize({TileWidth, 164});
    node.Add<LayoutElement>().Preferred = node.Size();
    CharacterTile& tile = node.Add<CharacterTile>();
    tile.characterContainer = &AddPortrait(node, {-74, 28});
    tile.personName = &Words(node, "", {0, -54}, {TileWidth, 52});

    Node& bars = node.AddChild("bars");
    bars.SetPosition({36, 28});
    bars.SetSize({84, 106});
    bars.Add<GridLayout>().CellSize = {84, 21};
    tile.energyView = &AddEnergyBar(bars);
    tile.skillListView = &node.Add<SkillListView>();
    tile.skillListView->viewList = AddSkillBars(bars);
    return tile;
}

static ValuePackContent& AddContent(Node& body)
{
    Node& node = body.AddChild("content");
    node.SetAnchors({0.5f, 1}, {0.5f, 1});
    node.SetPivot({0.5f, 1});
    node.SetPosition({0, -14});
    node.SetSize({TileWidth, 0});
    VerticalLayout& column = node.Add<VerticalLayout>();
    column.Spacing = 4;
    column.FitChildren = {true, true};
    column.ExpandChildren.Width = true;
    node.Add<FitToContent>().Fit = {false, true};

    ValuePackContent& content = node.Add<ValuePackContent>();
    content.tile = &AddPerson(node);
    content.itemContainer = &node.AddChild("goods");
    HorizontalLayout& row = content.itemContainer->Add<HorizontalLayout>();
    row.Spacing = 6;
    row.Alignment = Align::Center;
    row.FitChildren = {true, true};
    row.ExpandChildren.Height = true;
    return content;
}

static void AddLuggage(DialogCanvas& canvas)
{
    ValuePackView& view = AddWindow<ValuePackView>(canvas, "luggage", 0, 260);
    view.swellsFrom = 0.2f;
    view.packNameText = &AddRibbon(*view.Object, 0);
    view.content = &AddContent(Body(view));

    Node& foot = Body(view).AddChild("foot");
    foot.SetAnchors({0.5f, 0}, {0.5f, 0});
    foot.SetPosition({0, 40});
    view.timeLeft = &OfferPieces::AddTimer(foot, {0, 28}, 11);
    view.buyButton = &OfferPieces::AddBuyButton(foot, {0, -7}, {TileWidth, 42}, true);
    view.buyButton->button->Clicked.Add(&view, &ValuePackView::OnBuyClick);
}

static void RegisterLuggage()
{
    Pool::Named("views").Register("PackGoodsView", &BuildPackGoods);
}

template<int Pack> static void ShowLuggage(Node&)
{
    static std::vector<std::unique_ptr<LuggagePack>> packs = MakeValuePacks();
    LuggagePack& pack = *packs[Pack];
    OfferPieces::PutOnOffer(pack);
    ValuePackView::instance->Show(pack);
}

extern const Exhibit Luggage{.Register = &RegisterLuggage,
                             .AddTo = &AddLuggage,
                             .Pages = {{"PackGoodsView", &ShowLuggage<4>},
                                       {"PackGoodsView hero", &ShowLuggage<0>},
                                       {"PackGoodsView potions", &ShowLuggage<1>},
                                       {"PackGoodsView machine", &ShowLuggage<8>},
                                       {"PackGoodsView gems", &ShowLuggage<9>}}};

}
