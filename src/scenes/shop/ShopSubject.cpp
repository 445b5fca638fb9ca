#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Counter, Missing, PartPopup;
extern const Subject ShopSubject{&Counter, &Missing, &PartPopup};

}
