#include "content/language/Texts.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/input/Toggle.h"
#include "engine/input/ToggleGroup.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "hunt/HuntManager.h"
#include "island/build/BuildCategoryView.h"
#include "island/build/BuildDialView.h"
#include "island/build/BuildHandleView.h"
#include "island/build/LocationPartsView.h"
#include "island/build/PotionRefreshView.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Buildings.h"
#include "scenes/templates/Effects.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Stats.h"
#include "scenes/templates/Widgets.h"
#include "ui/stats/PeopleStatView.h"
#include "ui/text/Localize.h"
#include "ui/views/BuildTabView.h"
#include "ui/widgets/CounterView.h"
#include "ui/widgets/PartsListView.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;
using namespace Pieces;
using Data::BuildCategory;
using enum BuildCategory;

// ---- The open dial ----

static constexpr float TopBar = 50, Tabs = TabHeight, Edge = 8;

static BuildCategoryView& AddPage(Node& list, Node& tabs, int text, const char* icon, std::vector<BuildCategory> categories)
{
    Node& node = list.AddChild("page");
    node.Stretch();
    node.SetPosition({0, -Tabs / 2});
    node.SetSizeDelta({-2 * Edge, -Tabs - 2 * Edge});
    VerticalLayout& column = node.Add<VerticalLayout>();
    column.FitChildren = {true, true};
    column.ExpandChildren.Width = true;

    BuildCategoryView& page = node.Add<BuildCategoryView>();
    page.categories = std::move(categories);
    page.tab = &AddTab(tabs, text, icon);
    page.scrollRect = &Scroll(node, {}, {}, 4);
    page.scrollRect->Object->Add<LayoutElement>().Flexible = {1, 1};
    return page;
}

// The button for new prices, above the cards of medicine.
static PotionRefreshView* AddPotionRefresh(Node& page)
{
    PotionRefreshView* view = nullptr;
    page.AddChild("potion refresh",
                  [&](Node& node)
                  {
                      node.Add<LayoutElement>().Preferred = {-1, 34};
                      view = &node.Add<PotionRefreshView>();
                      Node& ground = Piece(node, "slot", {}, {});
                      ground.Stretch();
                      HorizontalLayout& row = ground.Add<HorizontalLayout>();
                      row.Alignment = Align::Center;
                      row.Spacing = 10;
                      row.FitChildren.Width = true;
                      view->timerText = &Words(ground, "", {}, {0, 16}, Cream, 9);

                      Node& button = Piece(ground, "button", {}, {0, 24});
                      button.Name = "new offers";
                      button.Add<LayoutElement>().Preferred.X = 96;
                      view->refreshButton = &Heard(button.Add<Button>());
                      view->refreshButton->Picture = button.Get<Image>();
                      view->freeSprite = Sprites::Get("button");
                      view->gemSprite = Sprites::Get("button_gem");
                      view->normalButtonText = &Words(button, "", {0, 1}, {84, 16});
                      view->price = &button.AddChild("price");
                      Picture(*view->price, "icons_refresh", {-22, 1});
                      view->priceButtonText = &Words(*view->price, "", {3, 1}, {24, 16}, Cream);
                      Picture(*view->price, "icons_diamond", {22, 1});
                  })
        .ToBack();
    return view;
}

static void AddList(Node& node, BuildDialView& dial)
{
    Node& list = node.AddChild("list");
    list.Stretch();
    list.Add<Image>().Color = Ink; // behind the panel's round corners
    Node& panel = Piece(list, "panel", {}, {});
    panel.Stretch();
    panel.SetPosition({0, -2}); // its lower edge lies beyond that of the screen
    panel.SetSizeDelta({0, 4});
    dial.listTransform = dial.containerTransform = &list;

    Node& tabs = list.AddChild("tabs");
    tabs.SetAnchors({0, 1}, {1, 1});
    tabs.SetPivot({0.5f, 1});
    tabs.SetPosition({0, -Edge});
    tabs.SetSizeDelta({-2 * Edge, Tabs});
    tabs.Add<ToggleGroup>();
    HorizontalLayout& row = tabs.Add<HorizontalLayout>();
    row.Spacing = 2;
    row.FitChildren = {true, true};

    constexpr int Buildings = 30756, Things = 30757, Hunt = 30758, Pirates = 30759;
    dial.pages = {
        &AddPage(list, tabs, Buildings, "icons_build", {Special, Utility, Skill, Labor}),
        &AddPage(list, tabs, Things, "icons_forage", {Heal, Pearls, Convert, Tool, Hat, Consume, Flag}),
        &AddPage(list, tabs, Hunt, "icons_fight", {HuntBig, HuntSmall, Collection}),
        &AddPage(list, tabs, Pirates, "icons_pirates", {PirateBig, PirateSmall, FlagCollection}),
    };
    dial.potionRefresh = AddPotionRefresh(*dial.pages[1]->Object);
}

// The words that say how to get to the hunt, before anything can be built of it.
static void AddHuntCondition(BuildCategoryView& page, HuntManager& hunt)
{
    hunt.conditionText = &Words(*page.Content(), "", {}, {0, 48}, Claret);
    page.notice = hunt.conditionText->Object;
    page.notice->SetActive(false);
}

static void AddTopBar(Node& node, BuildDialView& dial)
{
    Node& bar = Piece(node, "slot", {}, {}); // at the upper edge of the list, which comes from below
    bar.Name = "top bar";
    bar.SetAnchors({0, 0}, {1, 0});
    bar.SetPivot({0.5f, 1});
    bar.SetSizeDelta({0, TopBar});
    dial.topBar = &bar;

    Node& row = bar.AddChild("parts"); // as far as the close button; parts that don't fit are pulled into sight
    row.SetAnchors({0, 0.5f}, {1, 0.5f});
    row.SetPosition({-14, -12});
    row.SetSizeDelta({-40, 20});
    row.Add<Graphic>(); // catches the finger
    row.Add<RectMask>();
    Node& content = row.AddChild("content");
    content.SetAnchors({0, 0.5f}, {0, 0.5f});
    content.SetPivot({0, 0.5f});
    content.SetSize({0, 20});
    content.Add<HorizontalLayout>().Spacing = 2;
    content.Add<FitToContent>().Fit.Height = false;
    Node& title = *Words(content, Texts::Build, {}, {50, 18}, Cream).Object;
    PartsListView& parts = AddPartsList(content, {});
    parts.title = &title;
    parts.Object->Add<FitToContent>().Fit.Height = false;
    ScrollView& scroll = row.Add<ScrollView>();
    scroll.Content = &content;
    scroll.Horizontal = true;
    scroll.Vertical = false;

    Button& close = RoundKey(bar, "close", "icons_close", {});
    close.Object->SetAnchors({1, 0}, {1, 0});
    close.Object->SetPosition({-18, 13});
    close.Clicked.Add(&dial, &BuildDialView::Close);
}

// ---- The handle ----

// The parts that a building needs come out from behind the right side of its handle.
static LocationPartsView* AddDrawer(Node& handle)
{
    Node& edge = handle.AddChild("drawer");
    edge.SetAnchors({1, 0.5f}, {1, 0.5f});
    edge.SetPosition({-2, 0});
    edge.SetSize({});
    LocationPartsView& parts = AddParts(edge, {}, 22, 2);
    parts.Object->SetPivot({0, 0.5f});
    parts.Object->SetPosition({-parts.Object->Size().X, 0});
    Piece(*parts.Object, "card", {-4, 0}, parts.Object->Size() + Vec2{10, 8}).ToBack();
    parts.canShowCost = parts.canAnimate = parts.canShowPopups = true;
    return &parts;
}

static void AddHandle(Node& canvas, BuildDialView& dial)
{
    constexpr Vec2 Size{188, 60};
    auto below = [=](Node& node)
    {
        node.SetAnchors({0.5f, 0}, {0.5f, 0});
        node.SetPosition({0, -110});
        node.SetSize(Size);
    };
    BuildHandleView* handle = nullptr;
    canvas.AddChild("build handle",
                    [&](Node& node)
                    {
                        below(node);
                        handle = &node.Add<BuildHandleView>();
                        handle->bounceBackDistance = {0, 6};

                        handle->locationPartsView = AddDrawer(node);
                        Node& label = Piece(node, "slot", {35, 35}, {110, 18}); // looks out above the card
                        handle->name = &Words(label, "", {0, 2}, {102, 11}, Cream, 8);
                        Piece(node, "card", {}, Size);
                        handle->icon = &AddBuildingWindow(node, {5, 5}, {66, 50});
                        Node& area = node.AddChild("figures");
                        area.SetPosition({35, 0});
                        area.SetSize({108, 54}); // three prices high
                        BuildingFigures figures = AddFigures(area);
                        handle->statsContainer = figures.Stats;
                        handle->costsContainer = figures.Costs;
                        handle->costTitle = figures.CostTitle;
                        handle->peopleView = &AddPeopleCounter(node, {-76, 26});

                        Node& title = Piece(node, "slot", {}, {90, 16});
                        title.SetAnchors({0.5f, 0}, {0.5f, 0});
                        title.SetPivot({0.5f, 0});
                        title.SetPosition({35, -15}); // beside the picture
                        title.SetActive(false);
                        Words(title, Texts::Build, {}, {80, 12}, Cream, 9)
                            .Object->Get<Localize>()
                            ->SetFormat("<i><b><sprite name=buT></b></i><space=3>{0}");
                        handle->handleTitle = &title;
                        handle->isTitleBelow = true;

                        auto [running, end] = AddRushSparks(node);
                        handle->rushParticleSystem = running;
                        handle->rushEndParticleSystem = end;
                    });
    dial.baseHandleView = handle;

    constexpr int NothingToBuild = 30753;
    Node& empty = Piece(canvas, "slot", {}, {});
    below(empty);
    Words(empty, NothingToBuild, {}, Size - Vec2{20, 16}, Cream, 9);
    empty.SetActive(false);
    handle->emptyHandle = &empty.Add<EmptyHandleView>();
}

void AddBuild(Node& root, const Cameras& cameras)
{
    Node& handles = AddCanvas(root, "build handle canvas", cameras.Main, 7);
    Node& canvas = AddCanvas(root, "build canvas", cameras.Build, 1);
    Node& room = canvas.AddChild("room"); // what the open dial covers: all but the upper edge
    room.Stretch();
    room.SetPosition({0, -TopBar / 2});
    room.SetSizeDelta({0, -TopBar});
    room.AddChild("build dial",
                  [&](Node& node)
                  {
                      node.Stretch();
                      node.SetPosition({0, -10});
                      BuildDialView& dial = node.Add<BuildDialView>();
                      dial.type = GroupOrientation::Bottom;
                      dial.groupId = "build";
                      dial.groupViewName = "BuildView";
                      dial.canvas = canvas.Get<Canvas>();
                      dial.handleCanvas = handles.Get<Canvas>();
                      dial.resourcesCanvas = root.Find("resource canvas")->Get<Canvas>();
                      dial.buildCamera = cameras.Build;
                      dial.guiCamera = cameras.Main;
                      dial.fullSprite = Sprites::Get("general_bar_yellow");
                      AddHandle(handles, dial);
                      AddTopBar(node, dial);
                      AddList(node, dial);
                      if (auto* hunt = root.GetBelow<HuntManager>()) AddHuntCondition(*dial.pages[2], *hunt);
                  });
}

}
