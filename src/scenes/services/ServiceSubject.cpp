#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Achievements;
extern const Subject ServiceSubject{&Achievements};

}
