#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit BedPages, BirdCageInfo, GardenGames, GardenHosts, LooseGardenViews;
extern const Subject GardenSubject{&BedPages, &GardenGames, &GardenHosts, &BirdCageInfo, &LooseGardenViews};

}
