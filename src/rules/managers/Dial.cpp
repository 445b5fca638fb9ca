#include "rules/managers/Dial.h"

#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"

namespace ThornwakeIsland::Logic
{

Dial DialOf(const Data::Base* place)
{
    if (Is<Data::Explore>(place)) return Dial::Explore;
    if (Is<Data::Forage>(place)) return Dial::Forage;
    if (Is<Data::Build>(place)) return Dial::Build;
    return Is<Data::Labor>(place) ? Dial::Labor : Dial::None;
}

}
