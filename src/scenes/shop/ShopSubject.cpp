#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Castaways, Counter, Missing, PartPopup;
extern const Subject ShopSubject{&Castaways, &Counter, &Missing, &PartPopup};

}
