/*
 * Makes a subject of a single exhibit, held by its address.
 */
#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit WhileAway;
extern const Subject ShellSubject{&WhileAway};

}
