#include "engine/core/Node.h"
#include "island/map/ExploreMapView.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Dialogs.h"
#include "scenes/templates/Effects.h"
#include "scenes/templates/Fight.h"
#include "scenes/templates/Logbook.h"
#include "scenes/templates/Stats.h"
#include "scenes/templates/Widgets.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;

void AddOverlays(Node& root, const Cameras&)
{
    AddEffects(root);
    DialogCanvas& dialogs = AddDialogs(root);
    auto* map = root.GetBelow<ExploreMapView>();
    AddLogbook(dialogs, map ? map->terrain : nullptr);
    AddFight(dialogs);
}

}
