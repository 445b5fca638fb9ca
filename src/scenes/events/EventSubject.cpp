#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit CupidCards, IslePages, WashingLine;
extern const Subject EventSubject{&CupidCards, &IslePages, &WashingLine};

}
