#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit CupidCards, IslePages, Seasons, WashingLine;
extern const Subject EventSubject{&CupidCards, &IslePages, &Seasons, &WashingLine};

}
