/*
 * Makes a subject of a single exhibit, held by its address.
 */
#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit TwoIslands;
extern const Subject ServiceSubject{&TwoIslands};

}
