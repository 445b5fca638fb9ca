#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit BedPages, BirdCageInfo, GardenGames;
extern const Subject GardenSubject{&BedPages, &GardenGames, &BirdCageInfo};

}
