#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Achievements, PostcardWindow;
extern const Subject ServiceSubject{&Achievements, &PostcardWindow};

}
