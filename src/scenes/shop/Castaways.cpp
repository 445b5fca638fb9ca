#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/GridLayout.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "scenes/Subjects.h"
#include "scenes/shop/OfferPieces.h"
#include "scenes/shop/ShopPieces.h"
#include "scenes/templates/People.h"
#include "scenes/templates/Pieces.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/ValuePackManager.h"
#include "shop/offers/ValuePacks.h"
#include "shop/tiles/CharacterTile.h"
#include "shop/tiles/EssenceShopItemView.h"
#include "shop/tiles/PersonShopItemView.h"
#include "shop/tiles/ValuePackShopItem.h"
#include "ui/stats/StatView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// Three bars in a row have less room than on a castaway's own card.
static void Narrow(StatView& row)
{
    row.iconImage->Object->SetPosition({-30, 0});
    Node& bar = *row.fullImage->Object->Parent()->Parent();
    bar.SetPosition({-3, 0});
    bar.SetSize({36, 10});
    row.statText->Object->SetPosition({28, 0});
    row.statText->Alignment = Align::Left;
}

// The figure on the left, and a column beside it for name, bars and whatever the card adds. It is as high as they need.
CharacterTile& ShopPieces::AddCard(Node& node, bool hasEnergy)
{
    Node& ground = Piece(node, "card", {}, {});
    ground.Stretch();
    ground.Add<LayoutElement>().Ignore = true;
    HorizontalLayout& row = node.Add<HorizontalLayout>();
    row.Padding = {9, 10, 14, 14};
    row.Spacing = 9;
    row.FitChildren = {true, true};
    node.Add<FitToContent>().Fit = {false, true};

    CharacterTile& tile = node.Add<CharacterTile>();
    tile.characterContainer = &AddPortrait(node, {});
    Node& portrait = *tile.characterContainer->Parent();
    portrait.Add<LayoutElement>().Min = portrait.Size();

    Node& column = node.AddChild("column");
    column.Add<LayoutElement>().Flexible = {1, -1};
    VerticalLayout& lines = column.Add<VerticalLayout>();
    lines.Spacing = 6;
    lines.FitChildren = {true, true};
    lines.ExpandChildren.Width = true;
    tile.personName = &Words(column, "", {}, {});
    tile.personName->Alignment = Align::TopLeft;

    Node& bars = column.AddChild("bars");
    GridLayout& grid = bars.Add<GridLayout>();
    grid.CellSize = {78, 18};
    if (hasEnergy) tile.energyView = &AddEnergyBar(bars);
    tile.skillListView = &node.Add<SkillListView>();
    tile.skillListView->viewList = AddSkillBars(bars);
    for (StatView* row : bars.AllBelow<StatView>()) Narrow(*row);
    return tile;
}

void ShopPieces::AddLuggageCard(Node& part)
{
    constexpr int LookInside = 42805;
    ValuePackShopItem& view = part.Add<ValuePackShopItem>(); // the whole part goes with it, or a gap would stay
    Node& node = part.AddChild("luggage card");
    view.tile = &AddCard(node, true);
    Node& column = *node.Find("column");
    auto line = [&](Rgba color, float size)
    {
        Label& words = Words(column, "", {}, {}, color, size);
        words.Alignment = Align::TopLeft;
        return &words;
    };
    view.bundleTitleText = line(Ink, 12);
    view.bundleDescriptionText = line(Claret, 9);
    Button& more = Key(column, "look inside", LookInside, {}, {132, 26}, "card");
    more.Object->Add<LayoutElement>().Preferred = {-1, 26};
    more.Clicked.Add(&view, &ValuePackShopItem::OnMoreClick);
    view.buyButton = &OfferPieces::AddBuyButton(column, {}, {132, 32}, true);
    view.buyButton->Object->Add<LayoutElement>().Preferred = {-1, 32};
    view.buyButton->button->Clicked.Add(&view, &ValuePackShopItem::OnBuyClick);
    view.onMore.Add(&view, [](ValuePackData& pack) { ValuePackManager::instance->View(pack); });
    view.onBuy.Add(&view, [](ValuePackData& pack) { ValuePackManager::instance->Buy(pack, ValuePackUseType::BUY_FROM_SHOP_ITEM); });
}

static void BuildPersonShopItem(Node& node)
{
    PersonShopItemView& view = node.Add<PersonShopItemView>();
    view.tile = &ShopPieces::AddCard(node, true);
    Node& column = *node.Find("column");
    auto add = [&](const char* name, const char* picture)
    {
        Button& button = ShopPieces::AddBuyButton(column, name, picture, 30);
        button.Clicked.Add(&view, &PersonShopItemView::OnBuyClick);
        return &button;
    };
    view.resourceButton = add("buy", "button_gem");
    view.resourceText = &ShopPieces::AddPrice(*view.resourceButton);
    view.moneyButton = add("get", "card");
    view.moneyText = &ShopPieces::AddStamps(*view.moneyButton);
}

static void BuildEssenceShopItem(Node& node)
{
    EssenceShopItemView& view = node.Add<EssenceShopItemView>();
    view.tile = &ShopPieces::AddCard(node, false);
    Node& column = *node.Find("column");
    Node& line = column.AddChild("price");
    line.SetSize({0, 16});
    line.Add<LayoutElement>().Preferred = {-1, 16};
    Node& room = Bar(line, {}, {0, 14});
    Node& bar = *room.Parent();
    bar.SetAnchors({0, 0.5f}, {1, 0.5f});
    bar.SetPosition({-10, 0});
    bar.SetSizeDelta({-20, 14});
    view.essenceImage = &Fill(room, "general_bar_blue");
    view.essenceText = &Words(bar, "", {}, {80, 12}, Cream, 9);
    Node& flask = Picture(line, "icons_essence");
    flask.SetAnchors({1, 0.5f}, {1, 0.5f});
    flask.SetPosition({-8, 0});
    view.button = &ShopPieces::AddBuyButton(column, "get", "card", 27);
    view.button->Clicked.Add(&view, &EssenceShopItemView::OnBuyClick);
    view.priceText = &ShopPieces::AddPrice(*view.button);
}

static void RegisterCastaways()
{
    Pool::Named("views").Register("EssenceShopItem", &BuildEssenceShopItem);
    Pool::Named("views").Register("PersonShopItem", &BuildPersonShopItem);
}

static void ShowCastaways(Node& screen)
{
    Data::Collection::World()->UseEssence = true;
    ShopPieces::ShowShop(screen, Data::ShopItemType::Person);
}

static void ShowNewcomer(Node& screen)
{
    static std::vector<std::unique_ptr<LuggagePack>> packs = MakeValuePacks();
    OfferPieces::PutOnOffer(*packs[1]);
    ShopPieces::ShowShop(screen, Data::ShopItemType::Person);
    ValuePackShopItem::instance->UpdateContent(packs[1].get());
}

extern const Exhibit Castaways{.Register = &RegisterCastaways,
                               .Pages = {{"PersonShopItem EssenceShopItem", &ShowCastaways}, {"ValuePackShopItem", &ShowNewcomer}}};

}
