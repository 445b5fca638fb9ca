#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "island/map/ExploreView.h"
#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

// One that is still to be discovered, one with parts to be found, and one where all was found; the last is chosen.
static void ShowMarkers(Node& screen)
{
    Collection::World()->UseParts = true;
    float x = 40;
    for (const char* id : {"explore_beach", "explore_ridge", "explore_palms"})
    {
        auto* site = Collection::GetObject<Data::Explore>(id);
        if (x > 40 && !Logic::LocationExtension::IsSearch(site)) Logic::LocationExtension::ChangeFromDiscoverToSearch(site);
        if (x > 130) site->Search->Parts = List<Data::ItemAmount*>::Empty();

        auto* spot = New<Data::Slot>();
        spot->PosX = x;
        spot->PosY = -180;
        spot->SizeX = spot->SizeY = 32;
        ExploreView& marker = *Pool::Named("views").Spawn<ExploreView>("ExploreView", &screen);
        marker.Init();
        marker.SetModel(site);
        marker.SetSlot(spot);
        marker.SetSelected(x > 130);
        x += 90;
    }
}

extern const Exhibit MapPages{.Pages = {
                                  {"ExploreView", &ShowMarkers},
                              }};

}
