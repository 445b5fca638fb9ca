#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Missing, PartPopup;
extern const Subject ShopSubject{&Missing, &PartPopup};

}
