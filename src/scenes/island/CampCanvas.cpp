#include "engine/draw/Graphic.h"
#include "island/camp/CampView.h"
#include "scenes/events/Cupids.h"
#include "scenes/events/Seasons.h"
#include "scenes/garden/Gate.h"
#include "scenes/island/Canvases.h"
#include "scenes/shop/Boosters.h"
#include "scenes/templates/Buildings.h"
#include "scenes/templates/Pieces.h"
#include "ui/effects/FishTap.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;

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

    Node& buildings = island.AddChild("buildings");
    PutBelow(buildings);
    buildings.SetSize({320, 416});
    CampView& camp = buildings.Add<CampView>();
    camp.containerTransform = &buildings;
    camp.groupId = "build";
    camp.groupViewName = "CampItemView";
    AddGardenGate(canvas, island);
    AddBoosters(canvas, island, camp);
    AddCampSeasons(island, camp);
    AddCupids(canvas);
    return island;
}

}
