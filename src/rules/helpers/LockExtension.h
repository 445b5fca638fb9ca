#pragma once

#include "content/records/Base.h"

// Whether the player may use an object. No object is neither locked nor sealed nor blacklisted.
namespace ThornwakeIsland::Logic::LockExtension
{

bool IsLocked(const Data::Base* object);
bool IsSealed(const Data::Base* object); // was never open
bool IsBlacklisted(const Data::Base* object);

// Both tell the game that the object has changed. Opening a sealed object is its birth: its age counts from then.
// A place with changing costs is opened by LocationExtension::Unlock.
void Lock(Data::Base* object);
void Unlock(Data::Base* object);

// Hides an object while a timed event holds it, or shows it again. Nobody is told.
void Blacklist(Data::Base* object, bool hidden);

TimeSpan LifeDuration(const Data::Base* object);
bool IsOldEnough(const Data::Base* object, TimeSpan span); // older than that

}
