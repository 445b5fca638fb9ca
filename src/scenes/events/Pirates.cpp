#include "scenes/events/Pirates.h"

#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/GridLayout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "events/pirates/PirateCollectionView.h"
#include "events/pirates/PirateManager.h"
#include "events/pirates/PirateTimer.h"
#include "rules/pirates/Pirates.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Pieces.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// ---- The washing line ----

static constexpr Vec2 Pegs{83, 68}; // the room of one flag

static void BuildFlag(Node& node)
{
    node.SetSize(Pegs);
    Node& rope = Picture(node, "flag_rope");
    rope.SetAnchors({0, 1}, {1, 1});
    rope.SetPosition({0, -3});
    rope.SetSizeDelta({0, 5});
    rope.Get<Image>()->Kind = ImageKind::Tiled;
    PirateCollectableView& view = node.Add<PirateCollectableView>();
    view.bkg = Picture(node, "flag_empty", {0, 20}).Get<Image>();
    view.centerImage = Picture(*view.bkg->Object, "icons_heart", {0, -1}).Get<Image>();
    view.FlagImageRed = Sprites::Get("flag_red");
    view.FlagImageBlack = Sprites::Get("flag_black");
    view.FlagEmpty = Sprites::Get("flag_empty");
    view.name = &Words(node, "", {0, -8}, {76, 26}, Ink, 9);
    view.name->Alignment = Align::Top;
    view.nameColor = Ink;
    view.emptyColor = Putty;
}

static void BuildWashingLine(Node& node)
{
    node.SetSize({0, 60});
    Node& ground = Piece(node, "card", {}, {});
    ground.Stretch();
    ground.Add<LayoutElement>().Ignore = true;
    VerticalLayout& column = node.Add<VerticalLayout>();
    column.Padding = {6, 2, 6, 6};
    column.FitChildren = {true, true};
    column.ExpandChildren.Width = true;
    node.Add<FitToContent>().Fit = {false, true};

    PirateCollectionView& view = node.Add<PirateCollectionView>();
    Node& head = node.AddChild("head");
    head.Add<LayoutElement>().Preferred = {-1, 54};
    auto atLeft = [](Node& part, float left, float height)
    {
        part.SetAnchors({0, 0.5f}, {1, 0.5f});
        part.SetPosition({left / 2, height});
        part.SetSizeDelta({-left, part.Size().Y});
    };
    Node& picture = head.AddChild("picture");
    picture.SetAnchors({0, 0.5f}, {0, 0.5f});
    picture.SetPosition({22, 0});
    view.icon = &picture.Add<Image>();
    view.nameTxt = &Words(head, "", {}, {0, 16}, Ink, 12);
    atLeft(*view.nameTxt->Object, 50, 12);
    view.descriptionText = &Words(head, "", {}, {0, 26}, Claret, 9);
    atLeft(*view.descriptionText->Object, 50, -9);
    view.nameTxt->Alignment = Align::Left;
    view.descriptionText->Alignment = Align::TopLeft;

    view.container = &node.AddChild("flags");
    GridLayout& grid = view.container->Add<GridLayout>();
    grid.CellSize = Pegs;
    grid.Alignment = Align::Top;
    view.face = &node.AddChild("face"); // nothing of it is hidden
    view.face->Add<LayoutElement>().Ignore = true;
    view.tagContainer = &head;
}

// ---- On the map ----

Node* AddPirates(Node& map)
{
    PirateTimer* timer = nullptr;
    map.AddChild("pirates",
                 [&](Node& node)
                 {
                     node.SetAnchors({0, 1}, {0, 1}); // where places are counted from
                     PirateTimer& view = node.Add<PirateTimer>();
                     timer = &view;
                     view.ship = &Picture(node, "pirates_ship", {-4, 128});
                     view.ship->Get<Image>()->CatchesInput = false;
                     view.card = &Heard(Picture(node, "pirates_away").Add<Button>());
                     // It keeps its size, so that it grows on a smaller map: down and to the right, away from friends' islands and the bay.
                     view.time = &Piece(node, "slot", {-57.5f, -70}, {92, 34});
                     view.time->SetPivot({-0.125f, 1});
                     view.textDescription = &Words(*view.time, "", {0, 9}, {84, 12}, Cream, 8);
                     view.textTime = &Words(*view.time, "", {0, -1}, {84, 14}, Cream, 10);
                     Node& room = view.time->AddChild("room");
                     room.SetPosition({0, -11});
                     room.SetSize({76, 2});
                     view.bar = &room.AddChild("bar");
                     view.bar->Add<Image>().Color = Honey;
                     view.bar->Stretch();
                     view.condition = &Words(*view.time, "", {0, 1}, {84, 26}, Cream, 8);
                 });
    return timer->time;
}

static void ShowWashingLine(Node& screen)
{
    auto* line = Pool::Named("views").Spawn<PirateCollectionView>("PirateCollectionView", &screen);
    line->Object->SetAnchors({0, 0.5f}, {1, 0.5f});
    line->Init();
    line->SetModel(Data::Collection::GetObject<Data::Build>(Pirates::WashingLine));
    static PirateSettings settings;
    static PirateData data;
    data.flags.assign(settings.Rewards.Flags.size(), 0);
    for (size_t i = 0; i < data.flags.size(); i += 3) data.flags[i] = 1;
    PirateManager::onStateChange.Raise({.Type = PirateStateType::Waiting, .Visit = {}, .Settings = &settings, .Data = &data});
}

static void RegisterPirates()
{
    Pool::Named("views").Register("PirateCollectionView", &BuildWashingLine);
    Pool::Named("views").Register("PirateCollectableView", &BuildFlag);
}

extern const Exhibit WashingLine{.Register = &RegisterPirates, .Pages = {{"PirateCollectionView PirateCollectableView", &ShowWashingLine}}};

}
