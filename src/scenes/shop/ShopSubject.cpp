#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Boosters, CardPack, Castaways, Counter, Crate, Missing, PartPopup;
extern const Subject ShopSubject{&Castaways, &Counter, &Missing, &PartPopup, &CardPack, &Crate, &Boosters};

}
