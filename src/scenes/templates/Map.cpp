#include "scenes/templates/Map.h"

#include "engine/core/Pool.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "island/map/FriendItemView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Stats.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// A stamp on a stick, below the landmark on which the marker's place lies. Fingers may touch either.
void FillMarker(ExploreView& marker, Vec2 below)
{
    Node& node = *marker.Object;
    node.SetAnchors({0, 1}, {0, 1});
    node.SetPivot({0, 1});
    marker.discover = Sprites::Get("marker_discover");
    marker.search = Sprites::Get("marker_search");
    marker.completed = Sprites::Get("marker_completed");

    const bool isAlone = below == Vec2{0, 0}; // then it reaches no further than itself, as others stand beside it
    Reach(node, isAlone ? Vec2{40, 44} : Vec2{80, 88}, below / 2);

    Node& stamp = Picture(node, "marker", below);
    stamp.Name = "stamp";
    marker.image = stamp.Get<Image>();
    marker.image->Mix = Tint::Add;

    marker.statsContainer = &node.AddChild("story");
    marker.statsContainer->SetPosition(below - Vec2{0, 14});

    Node& face = node.AddChild("face"); // of the stamp
    face.SetPosition(below + Vec2{0, 4});
    face.SetSize({20, 20});
    Node& selector = Piece(face, "marker_selector", {}, {});
    selector.Stretch();
    selector.SetActive(false);
    marker.selector = &selector;

    marker.peopleStatView = &AddPeopleCounter(node, below + Vec2{18, 16});
    for (Image* image : node.AllBelow<Image>()) image->CatchesInput = false;

    Node& tags = node.AddChild("tags");
    tags.SetPosition(face.Position());
    tags.SetSize(face.Size());
    marker.tagHolder = &tags.Add<CanvasGroup>();
    marker.animation = &node.Add<ClipPlayer>();
}

static void BuildExploreView(Node& node)
{
    FillMarker(node.Add<ExploreView>(), {4, -40});
}

// There is no landmark: the stamp stands on its place, with a face on it.
static void BuildFriendItemView(Node& node)
{
    FriendItemView& marker = node.Add<FriendItemView>();
    FillMarker(marker, {0, 0});
    Node& face = marker.image->Object->AddChild("friend");
    face.SetPosition({0, 4});
    face.SetSize({18, 16});
    marker.rawImage = &face.Add<RawImage>();
    marker.rawImage->CatchesInput = false;
    face.SetActive(false);
}

static void RegisterMap()
{
    constexpr Rgba Normal{0, 0, 0, 1}, Bright{1, 1, 1, 1};
    Clip::Make("markerAppears", 0.8f)
        .Scale("stamp", {{0, {0.3f, 0.3f}}, {0.4f, {1, 1}, Ease::OutBack}})
        .Color("stamp", {{0, Bright}, {0.2f, Bright}, {0.6f, Normal}})
        .Alpha("tags", {{0, 0}, {0.5f, 0}, {0.8f, 1}});
    Pool& views = Pool::Named("views");
    views.Register("ExploreView", &BuildExploreView);
    views.Register("FriendItemView", &BuildFriendItemView);
}

extern const Exhibit MapMarkers{.Register = &RegisterMap};

}
