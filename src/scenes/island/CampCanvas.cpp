#include "engine/draw/Graphic.h"
#include "engine/draw/Image.h"
#include "island/camp/CampView.h"
#include "scenes/events/Cupids.h"
#include "scenes/events/Seasons.h"
#include "scenes/garden/Gate.h"
#include "scenes/island/Canvases.h"
#include "scenes/shop/Boosters.h"
#include "scenes/templates/Buildings.h"
#include "scenes/templates/Pieces.h"
#include "ui/effects/FishTap.h"
#include "ui/motion/FrameAnimation.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;
using namespace Pieces;

// Along the lower edge of the screen, in the middle.
static void PutBelow(Node& node)
{
    node.SetAnchors({0.5f, 0}, {0.5f, 0});
    node.SetPivot({0.5f, 0});
}

Node& AddCamp(Node& root, const Cameras& cameras)
{
    Node& canvas = AddCanvas(root, "camp canvas", cameras.Main, 0);
    Node& island = AddCampPicture(canvas);

    Node& water = island.AddChild("water");
    PutBelow(water);
    water.SetSize({island.Size().X, 22});
    water.Add<Graphic>(); // catches the finger
    water.Add<FishTap>();

    auto lay = [&island](const char* name, Vec2 place) -> Node&
    {
        Node& node = FromTopLeft(Picture(island, name), place); // where it lies on the picture of the camp
        node.Get<Image>()->CatchesInput = false;
        return node;
    };
    Node& ship = lay("camp_ship_1", {202, 496});
    FrameAnimation::On(ship, {"camp_ship_1", "camp_ship_2"}, 1.25f);

    Node& buildings = island.AddChild("buildings");
    PutBelow(buildings);
    buildings.SetSize({320, 416});
    CampView& camp = buildings.Add<CampView>();
    camp.containerTransform = &buildings;
    camp.groupId = "build";
    camp.groupViewName = "CampItemView";
    camp.ship = &ship;
    camp.company = &lay("camp_company", {186, 706});
    AddGardenGate(canvas, island);
    AddBoosters(canvas, island, camp);
    AddCampSeasons(island, camp);
    ship.ToBack(); // behind the fir
    AddCupids(canvas);
    return island;
}

}
