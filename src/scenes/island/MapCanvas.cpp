#include "engine/core/Node.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/input/Button.h"
#include "engine/layout/GridLayout.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/VerticalLayout.h"
#include "events/isles/SequelManager.h"
#include "hunt/HuntHandle.h"
#include "island/build/LocationPartsView.h"
#include "island/map/ExploreMapView.h"
#include "scenes/events/Isles.h"
#include "scenes/events/Pirates.h"
#include "scenes/events/Seasons.h"
#include "scenes/hunt/Handle.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Effects.h"
#include "scenes/templates/Map.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Stats.h"
#include "ui/effects/ImageEffectDistort.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;
using namespace Pieces;

// The sequel's island has no pictures yet: they come when the content has its place.
static void AddSequel(Node& map)
{
    Button& button = Heard(RoundKey(map, "sequel", "icons_question", SequelManager::Fow.Place * Vec2{1, -1}));
    button.Object->SetAnchors({0, 1}, {0, 1});
    SequelManager& manager = map.Add<SequelManager>();
    manager.button = button.Object;
    button.Clicked.Add(&manager, &SequelManager::OnClick);
}

static ExploreHandleView& AddHandle(Node& container)
{
    ExploreHandleView* handle = nullptr;
    container.AddChild("explore handle",
                       [&](Node& node)
                       {
                           node.SetAnchors({0.5f, 0}, {0.5f, 0});
                           node.SetPivot({0.5f, 0});
                           node.SetPosition({0, 100});
                           node.SetSize({214, 72});
                           handle = &node.Add<ExploreHandleView>();
                           handle->bounceBackDistance = {0, 6};

                           Node& title = Piece(node, "slot", {0, 15}, {90, 20}); // slides out from behind the card
                           title.SetAnchors({0.5f, 0}, {0.5f, 0});
                           title.SetPivot({0.5f, 1});
                           Words(title, "", {0, 0}, {78, 14}, Cream, 9);
                           title.SetActive(false);
                           handle->handleTitle = &title;

                           HuntHandle& hunt = AddHuntHandle(node);
                           hunt.handle = handle;
                           Node& card = Piece(node, "card", {}, {});
                           card.Stretch();
                           Node& window = Inside(Piece(card, "well", {-78, 0}, {46, 56}), 4);
                           handle->thumbImage = &window.Add<RawImage>();
                           Node& story = window.AddChild("story");
                           story.SetAnchors({0.5f, 1}, {0.5f, 1});
                           story.SetPivot({0.5f, 1});
                           handle->storyImage = &story.Add<Image>();

                           handle->nameText = &Words(card, "", {26, 23}, {156, 14}, Ink, 9);
                           Node& stats = card.AddChild("stats");
                           stats.SetPosition({26, -9});
                           stats.SetSize({152, 40});
                           GridLayout& grid = stats.Add<GridLayout>();
                           grid.CellSize = {74, 18};
                           grid.Spacing = {4, 3};
                           grid.Columns = 2;
                           handle->statsContainer = &stats;

                           Node& prices = card.AddChild("prices");
                           prices.SetPosition({26, -19.5f});
                           prices.SetSize({152, 18});
                           prices.Add<HorizontalLayout>().Spacing = 4;
                           handle->priceRow = &prices;

                           Node& opponent = card.AddChild("opponent");
                           opponent.SetPosition(stats.Position());
                           opponent.SetSize(stats.Size());
                           HorizontalLayout& row = opponent.Add<HorizontalLayout>();
                           row.Alignment = Align::Center;
                           row.Spacing = 6;
                           auto column = [&](const char* name, float width)
                           {
                               Node& node = opponent.AddChild(name);
                               node.SetSize({width, stats.Size().Y});
                               VerticalLayout& rows = node.Add<VerticalLayout>();
                               rows.Alignment = Align::Center;
                               rows.Spacing = 2;
                               return &node;
                           };
                           handle->enemyStats = column("enemy stats", 84);
                           hunt.times = column("hunt stats", 60);

                           constexpr int Garden = 3983;
                           handle->gardenText = Words(card, Garden, {26, -9}, {152, 18}, Claret, 11).Object;

                           handle->partsView = &AddParts(stats, {}, 16);
                           handle->partsView->canShowUnknown = true;
                           handle->peopleView = &AddPeopleCounter(card, {-86, 28});
                           handle->animationTarget = &card;
                           auto [running, end] = AddRushSparks(card);
                           handle->rushParticleSystem = running;
                           handle->rushEndParticleSystem = end;
                       });
    return *handle;
}

void AddMap(Node& root, const Cameras& cameras)
{
    Assets::Prepare("pictures/map.png"); // it is large: read while the game starts
    cameras.Map->Object->Add<ImageEffectDistort>();

    Node& canvas = AddCanvas(root, "map canvas", cameras.Map, 105);
    canvas.Get<Canvas>()->SetEnabled(false);
    Node& handleCanvas = AddCanvas(root, "map handle canvas", cameras.Main, 6);
    Node& container = handleCanvas.AddChild("explore handle container"); // from the upper edge to below the resources
    container.SetAnchors({0, 1}, {1, 1});
    container.SetPivot({0.5f, 1});
    container.SetSizeDelta({0, 99});
    ExploreHandleView& handle = AddHandle(container);

    canvas.AddChild("map",
                    [&](Node& node)
                    {
                        node.Stretch();
                        ExploreMapView& map = node.Add<ExploreMapView>();
                        map.type = GroupOrientation::Top;
                        map.groupId = "explore";
                        map.groupViewName = "ExploreView";
                        map.fullSprite = Sprites::Get("general_bar_blue");
                        map.canvas = canvas.Get<Canvas>();
                        map.handleCanvas = handleCanvas.Get<Canvas>();
                        map.guiCamera = cameras.Main;
                        map.mapCamera = cameras.Map;
                        map.handleView = &handle;
                        map.handleContainer = &container;
                        map.baseMap = Assets::Texture("pictures/map.png");
                        map.winterMap = Assets::Texture("pictures/map_winter.png");

                        Node& viewport = node.AddChild("viewport");
                        viewport.Stretch();
                        map.viewport = &viewport;
                        Node& terrain = viewport.AddChild("terrain"); // higher than the screen, because it swings when it comes down
                        terrain.Stretch();
                        terrain.SetPivot({0.5f, 0});
                        terrain.SetSizeDelta({0, 60});
                        terrain.Add<RectMask>();
                        map.terrain = &terrain.Add<RawImage>();

                        map.content = map.containerTransform = &terrain.AddChild("content");
                        map.content->SetAnchors({0.5f, 0}, {0.5f, 0});
                        map.content->SetPivot({0, 1});
                        map.content->SetSize({MapPainter::Size, MapPainter::Size});

                        map.signs = AddIsles(*map.content);
                        map.signs.push_back(AddPirates(*map.content));
                        for (Node* sign : AddMapSeasons(*map.content)) map.signs.push_back(sign);
                        AddSequel(*map.content);

                        Button& close = Heard(RoundKey(viewport, "close", "icons_close", {-18, -18}));
                        close.Object->SetAnchors({1, 1}, {1, 1});
                        close.Object->Add<Canvas>().Order = AboveMarkers;
                        close.Clicked.Add(&map, &ExploreMapView::Close);
                    });
}

}
