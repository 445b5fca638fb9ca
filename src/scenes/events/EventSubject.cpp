#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit IslePages;
extern const Subject EventSubject{&IslePages};

}
