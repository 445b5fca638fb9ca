#include "engine/core/Pool.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/GridLayout.h"
#include "engine/layout/LayoutElement.h"
#include "hunt/CollectionView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static constexpr float Face = 52, Row = 92;

// Shows only the upper part of a picture: it is enough to know a householder by.
static Image* AddPortrait(Node& window)
{
    Node& picture = window.AddChild("portrait");
    picture.SetAnchors({0.5f, 1}, {0.5f, 1});
    picture.SetPivot({0.5f, 1});
    picture.SetPosition({0, -2});
    return &picture.Add<Image>();
}

static void BuildCollectableView(Node& node)
{
    node.SetSize({66, Row});
    CollectableView& entry = node.Add<CollectableView>();
    Node& well = Piece(node, "well", {}, {});
    well.SetAnchors({0, 1}, {1, 1});
    well.SetPivot({0.5f, 1});
    well.SetSizeDelta({-2, Face + 4});
    Node& window = Inside(well, 4);
    entry.shadowImage = AddPortrait(window);
    entry.shadowImage->Color = {0, 0, 0, 0.27f};
    entry.mainImage = AddPortrait(window);

    Node& badge = Piece(well, "badge", {-9, -7}, {22, 15});
    badge.SetAnchors({1, 1}, {1, 1});
    entry.flagContainer = &badge;
    entry.countText = &Words(badge, "", {}, {22, 13}, Cream, 8);

    entry.nameText = &Words(node, "", {}, {}, Ink, 8);
    Node& name = *entry.nameText->Object;
    name.SetAnchors({0, 0}, {1, 0});
    name.SetPivot({0.5f, 0});
    name.SetPosition({0, 2});
    name.SetSizeDelta({-4, 32});
    entry.metColor = Ink;
    entry.unknownColor = Putty;
}

// As wide as the list. Its height follows from the number of householders.
static void BuildCollectionView(Node& node)
{
    constexpr float Top = 40;
    node.SetSize({334, Top + Row + 8});
    node.SetPivot({0.5f, 1});
    CollectionView& book = node.Add<CollectionView>();
    Node& face = node.AddChild("face");
    face.Stretch();
    book.face = &face;
    Piece(face, "card", {}, {}).Stretch();
    book.selectorImage = &face.AddChild("selected");
    book.tagContainer = &face.AddChild("tag");

    Node& sign = Picture(face, "build_collection", {24, -20});
    sign.SetAnchors({0, 1}, {0, 1});
    auto line = [&](Label& label, float y)
    {
        label.Alignment = Align::Left;
        label.Object->SetAnchors({0, 1}, {1, 1});
        label.Object->SetPosition({20, y});
        label.Object->SetSizeDelta({-56, 14});
        return &label;
    };
    constexpr int TheCensus = 40200;
    line(Words(face, TheCensus, {}, {}), -13);
    book.collectionTitle = line(Words(face, "", {}, {}, Claret, 9), -27);

    Node& grid = face.AddChild("householders");
    grid.Stretch();
    grid.SetPosition({0, (8 - Top) / 2});
    grid.SetSizeDelta({-4, -Top - 8});
    book.container = &grid.Add<GridLayout>();
    book.container->CellSize = {66, Row};
    book.container->Alignment = Align::Top;
}

static void RegisterCensus()
{
    Pool::Named("views").Register("CollectableView", &BuildCollectableView);
    Pool::Named("views").Register("CollectionView", &BuildCollectionView);
}

// The census of a player who has called at a few doors.
static void ShowCensus(Node& screen)
{
    static Logic::HuntSettings settings;
    static Logic::HuntData data;
    data.KillCount = {4, 2, 1, 0, 1, 3, 0, 1, 0, 1, 2};
    auto* book = Pool::Named("views").Spawn<CollectionView>("CollectionView", &screen);
    book->Object->SetPosition({0, book->Object->Size().Y / 2});
    book->OnStateChange({Logic::HuntStateType::Active, {}, {}, &data, &settings});
}

extern const Exhibit Census{.Register = &RegisterCensus, .Pages = {{"CollectionView CollectableView", &ShowCensus}}};

}
