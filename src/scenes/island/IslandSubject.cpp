#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit BuildingCards, BuildingPages, EffectPages, MapMarkers, MapPages, SideCards, SidePages, StatCards, StatPages, WhileAway,
    Widgets, WidgetPages;
extern const Subject IslandSubject{&BuildingCards, &BuildingPages, &EffectPages, &MapMarkers, &MapPages, &SideCards,
                                   &SidePages,     &StatCards,     &StatPages,   &WhileAway,  &Widgets,  &WidgetPages};

}
