#include "rules/helpers/LockExtension.h"

#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/work/Hourglass.h"

namespace ThornwakeIsland::Logic::LockExtension
{

using Data::Collection;

bool IsLocked(const Data::Base* object)
{
    return object && object->Lock && object->Lock->State;
}

bool IsSealed(const Data::Base* object)
{
    return object && object->Lock && BaseExtension::IsEqual(object->Lock->Count, 0);
}

bool IsBlacklisted(const Data::Base* object)
{
    return object && object->Lock && object->Lock->Blacklisted;
}

void Lock(Data::Base* object)
{
    if (!object || !object->Lock) return;
    object->Lock->State = true;
    Collection::TryNotifyChange(object);
}

void Unlock(Data::Base* object)
{
    if (!object || !object->Lock) return;
    object->Lock->State = false;
    if (IsSealed(object)) object->CreationTime = Data::Hourglass::ProjectedNow();
    object->Lock->Count += 1;
    Collection::TryNotifyChange(object);
}

void Blacklist(Data::Base* object, bool hidden)
{
    if (object && object->Lock) object->Lock->Blacklisted = hidden;
}

TimeSpan LifeDuration(const Data::Base* object)
{
    return Data::Hourglass::ProjectedNow() - object->CreationTime;
}

bool IsOldEnough(const Data::Base* object, TimeSpan span)
{
    if (!object) return false;
    const TimeSpan life = LifeDuration(object);
    const bool isFromTomorrow = life < -TimeSpan::FromDays(1); // opened while the clock was ahead: nobody waits until then
    return life > span || isFromTomorrow;
}

}
