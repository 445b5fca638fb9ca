#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit BedPages, BirdCageInfo, GardenGames, GardenHosts;
extern const Subject GardenSubject{&BedPages, &GardenGames, &GardenHosts, &BirdCageInfo};

}
