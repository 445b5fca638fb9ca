#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

extern const Exhibit Boosters, CardPack, Castaways, Counter, Crate, DailyParcel, Luggage, Missing, Offers, PartPopup, Supplies;
extern const Subject ShopSubject{&Boosters, &CardPack, &Castaways, &Counter,   &Crate,   &DailyParcel,
                                 &Luggage,  &Missing,  &Offers,    &PartPopup, &Supplies};

}
