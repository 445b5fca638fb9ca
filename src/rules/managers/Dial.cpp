#include "rules/managers/Dial.h"

#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland::Logic
{

Dial DialOf(const Data::Base* place)
{
    if (Is<Data::Explore>(place)) return Dial::Explore;
    if (Is<Data::Forage>(place)) return Dial::Forage;
    if (Is<Data::Build>(place)) return Dial::Build;
    return Is<Data::Labor>(place) ? Dial::Labor : Dial::None;
}

AnyDialView* Find(Dial dial)
{
    switch (dial)
    {
    case Dial::Explore: return GameMember::DialAt(Place::ExploreView);
    case Dial::Forage: return GameMember::DialAt(Place::ForageView);
    case Dial::Build: return GameMember::DialAt(Place::BuildView);
    case Dial::Labor: return GameMember::DialAt(Place::LaborView);
    case Dial::None: break;
    }
    return nullptr;
}

}
