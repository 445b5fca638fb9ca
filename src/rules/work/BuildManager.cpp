#include "rules/work/BuildManager.h"

#include "content/records/places/Build.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"

namespace ThornwakeIsland::Logic::BuildManager
{

void Upgrade(Data::Build* from, Data::Build* to)
{
    LocationExtension::Lock(from);
    ItemExtension::ChangeToFull(from->Amount);
    LocationExtension::Unlock(to);
    to->CreationTime = from->CreationTime;
}

}
