#include "engine/core/Node.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/input/ToggleGroup.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/GridLayout.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "island/heal/RehabView.h"
#include "scenes/island/Canvases.h"
#include "scenes/shop/ShopPieces.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Widgets.h"
#include "shop/ShopCategoryView.h"
#include "shop/ShopView.h"
#include "ui/text/Localize.h"
#include "ui/views/BuildTabView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static constexpr float Stock = 28, Head = 44, Edge = 10;

// A list below the tabs.
template<class Category> static Category& AddPage(Node& panel, Node& tabs, const char* name, int text, const char* icon)
{
    Category* page = nullptr;
    panel.AddChild(name,
                   [&](Node& node)
                   {
                       node.Stretch();
                       node.SetPosition({0, (Edge - Head) / 2});
                       node.SetSizeDelta({-2 * Edge, -Head - Edge});
                       page = &node.Add<Category>();
                       page->tab = &AddTab(tabs, text, icon);
                       ScrollView& list = Scroll(node, {}, {}, 4);
                       list.Object->Stretch();
                       list.Object->SetSizeDelta({});
                       page->content = list.Content;
                   });
    return *page;
}

// Tiles side by side, as many as there is room for.
static Node& AddTiles(ShopCategoryView& page, float height)
{
    Node& tiles = page.content->AddChild("tiles");
    page.grid = &tiles.Add<GridLayout>();
    page.grid->CellSize = {160, height};
    page.grid->Spacing = {4, 4};
    tiles.Add<FitToContent>().Fit = {false, true};
    return tiles;
}

static void AddGems(GemShopCategoryView& page)
{
    Node& line = page.content->AddChild("stamps");
    line.Add<LayoutElement>().Preferred = {-1, 24};
    line.SetSize({0, 24});
    Node& purse = Piece(line, "slot", {}, {32, 22});
    purse.SetAnchors({0, 0.5f}, {0, 0.5f});
    purse.SetPosition({17, 0});
    page.stampText = &Words(Picture(purse, "stamp_small"), "", {}, {20, 12}, Claret, 9);
    Label& words = Words(line, 0, {}, {}, Claret, 9);
    words.Object->Stretch();
    words.Object->SetPosition({20, 0});
    words.Object->SetSizeDelta({-44, -4});
    words.Alignment = Align::Left;
    page.stampWords = words.Object->Get<Localize>();
    page.stampLine = &line;
    Node& tiles = AddTiles(page, 130);
    page.wideContent = page.content;
    page.content = &tiles;
}

// A part of the castaways' page that is as high as what is in it.
static Node& AddPart(Node& page, const char* name)
{
    Node& part = page.AddChild(name);
    VerticalLayout& column = part.Add<VerticalLayout>();
    column.Spacing = 4;
    column.FitChildren.Width = column.ExpandChildren.Width = true;
    part.Add<FitToContent>().Fit = {false, true};
    return part;
}

static void AddCastaways(PersonShopCategoryView& page)
{
    constexpr int PaidInEssence = 42803;
    page.rehabContainer = &AddPart(*page.content, "rest house");
    ShopPieces::AddRestHouse(*page.rehabContainer);
    page.valuePackContainer = &AddPart(*page.content, "luggage");
    ShopPieces::AddLuggageCard(*page.valuePackContainer);
    page.peopleContainer = &AddPart(*page.content, "people");
    page.essenceContainer = &AddPart(*page.content, "essence");
    Words(*page.essenceContainer, PaidInEssence, {}, {0, 20});
    page.essenceContainer->SetActive(false);
}

static void FillPanel(Node& node, ShopView& shop)
{
    Node& panel = Piece(node, "panel", {}, {});
    panel.Stretch();
    node.Add<RectMask>(); // while it grows

    Node& tabs = node.AddChild("tabs");
    tabs.SetAnchors({0, 1}, {1, 1});
    tabs.SetPivot({0, 1});
    tabs.SetPosition({8, -7});
    tabs.SetSizeDelta({-54, TabHeight});
    tabs.Add<ToggleGroup>();
    HorizontalLayout& row = tabs.Add<HorizontalLayout>();
    row.Spacing = 2;
    row.FitChildren = {true, true};

    constexpr int Gems = 30000, Supplies = 42800, People = 42801;
    shop.gemCategory = &AddPage<GemShopCategoryView>(node, tabs, "gems", Gems, "icons_diamond");
    shop.resourceCategory = &AddPage<ResourceShopCategoryView>(node, tabs, "supplies", Supplies, "icons_food");
    shop.personCategory = &AddPage<PersonShopCategoryView>(node, tabs, "castaways", People, "icons_person");
    AddGems(*shop.gemCategory);
    shop.resourceCategory->content = &AddTiles(*shop.resourceCategory, 174);
    AddCastaways(*shop.personCategory);
    shop.counterView = shop.personCategory->tab->counterView;

    Button& close = Heard(RoundKey(node, "close", "icons_close", {-23, -22}));
    close.Object->SetAnchors({1, 1}, {1, 1});
    close.Clicked.Add(&shop, &ShopView::OnBackButton);
}

ShopView& ShopPieces::AddShopView(Node& canvas)
{
    Node& ground = canvas.AddChild("ground");
    ground.Stretch();
    Image& shade = ground.Add<Image>();
    shade.Color = {Ink.R, Ink.G, Ink.B, 0};
    Node& room = canvas.AddChild("room"); // below the stock
    room.Stretch();
    room.SetPosition({0, -Stock / 2});
    room.SetSizeDelta({-4, -Stock});

    ShopView* shop = nullptr;
    room.AddChild("shop",
                  [&](Node& node)
                  {
                      node.Stretch();
                      shop = &node.Add<ShopView>();
                      shop->canvas = canvas.Get<Canvas>();
                      shop->ground = &shade;
                      shop->containerTransform = &node;
                      FillPanel(node, *shop);
                  });
    return *shop;
}

void ShopPieces::ShowShop(Node& screen, Data::ShopItemType tab)
{
    Node& canvas = screen.AddChild("shop canvas");
    canvas.Stretch();
    canvas.Add<Canvas>();
    ShopView& shop = AddShopView(canvas);
    shop.Init();
    shop.Load();
    shop.Open(tab);
}

void IslandScreen::AddShop(Node& root, const Cameras& cameras)
{
    Node& canvas = AddCanvas(root, "shop canvas", cameras.Main, 1);
    canvas.Get<Canvas>()->Layer = SortLayer::Dialogs;
    ShopPieces::AddShopView(canvas).resourcesCanvas = root.Find("resource canvas")->Get<Canvas>();
    RehabView& restHouse = *canvas.GetBelow<RehabView>();
    restHouse.openRehabButton = root.Find("hud canvas")->Find("people button");
    restHouse.counterView = &AddCounter(*restHouse.openRehabButton);
}

}
