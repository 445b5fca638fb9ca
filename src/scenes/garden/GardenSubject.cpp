#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit BirdCageInfo;
extern const Subject GardenSubject{&BirdCageInfo};

}
