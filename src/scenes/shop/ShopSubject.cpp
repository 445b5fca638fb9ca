#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Boosters, CardPack, Castaways, Counter, Crate, Luggage, Missing, Offers, PartPopup;
extern const Subject ShopSubject{&Castaways, &Counter, &Luggage, &Missing, &Offers, &PartPopup, &CardPack, &Crate, &Boosters};

}
