#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Achievements, PostcardWindow, TwoIslands;
extern const Subject ServiceSubject{&Achievements, &PostcardWindow, &TwoIslands};

}
