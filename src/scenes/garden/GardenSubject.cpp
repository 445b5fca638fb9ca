#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit BedPages, BirdCageInfo;
extern const Subject GardenSubject{&BedPages, &BirdCageInfo};

}
