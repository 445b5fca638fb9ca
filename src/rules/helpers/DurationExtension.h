#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{
class Assignment;
class Duration;
class Explore;
class Location;
}

// How long work lasts. Projected times are what the player gets: after the timer reduction and the steam engine, which puts
// a short fixed time in place of a long one.
namespace ThornwakeIsland::Logic::DurationExtension
{

// Writes a time into a duration, without its fraction of a second, and answers what now stands there.
TimeSpan Countdown(Data::Duration* duration, TimeSpan span);
TimeSpan Countdown(Data::Duration* duration, int days, int hours, int minutes, int seconds);

// The time that a duration names; at least a second.
TimeSpan Countdown(const Data::Duration* duration);

// What is left of some work; negative once it is over, and never more than all of it, also when the clock was set back.
TimeSpan Countdown(const Data::Assignment* assignment);

// How long the work at a place still takes; where nobody works, how long it would take.
TimeSpan Countdown(const Data::Location* location);
TimeSpan ProjectedCountdown(const Data::Location* location);

// Whether a story waits for whoever explores there: it is told at once. One that comes while somebody is at work there changes nothing
// for them.
bool IsForStory(const Data::Explore* explore);

// How long one cycle of work lasts.
TimeSpan Duration(const Data::Location* location);
TimeSpan ProjectedDuration(const Data::Location* location); // healing, hunts and pirates can't be sped up
TimeSpan ProjectDuration(TimeSpan span);

}
