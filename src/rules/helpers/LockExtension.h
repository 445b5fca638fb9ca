#pragma once

#include "content/records/Base.h"

// Whether the player may use an object. For null all of these answer no.
namespace ThornwakeIsland::Logic::LockExtension
{

bool IsLocked(const Data::Base* object);
bool IsSealed(const Data::Base* object); // locked, and never open before
bool IsBlacklisted(const Data::Base* object);

// Both tell everybody that the object has changed. An object's age counts from the first time that it is opened.
// A place with changing costs is opened by LocationExtension::Unlock.
void Lock(Data::Base* object);
void Unlock(Data::Base* object);

// Puts an open object out of reach while an event is over, or gives it back. Nobody is told that it has changed.
void Blacklist(Data::Base* object, bool hidden);

TimeSpan LifeDuration(const Data::Base* object);
bool IsOldEnough(const Data::Base* object, TimeSpan span); // it was first opened longer ago than this

}
