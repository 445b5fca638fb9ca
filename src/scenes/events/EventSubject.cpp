#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit CupidCards, IslePages;
extern const Subject EventSubject{&CupidCards, &IslePages};

}
