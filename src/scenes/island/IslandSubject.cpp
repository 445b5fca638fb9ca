#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit BuildingCards, BuildingPages, EffectPages, MapMarkers, MapPages, PostcardWindow, SideCards, SidePages, StatCards,
    StatPages, Widgets, WidgetPages;
extern const Subject IslandSubject{&BuildingCards, &BuildingPages, &EffectPages, &MapMarkers, &MapPages, &PostcardWindow,
                                   &SideCards,     &SidePages,     &StatCards,   &StatPages,  &Widgets,  &WidgetPages};

}
