#pragma once

#include "content/records/RecordClasses.h"
#include "engine/core/Event.h"

#include <string>
#include <string_view>

// The game's clock: the device's UTC time, moved so that it agrees with the server's. Whoever turns the device's clock
// forward gains nothing once the server has answered. Every timer of the game reads ProjectedNow.
//
//                  IsChecked  IsEnforced  left when
//     unchecked    no         no          a time is set
//     confirmed    yes        yes         the network goes
//     fallback     yes        no          the network comes back
//
// When the clock leaves "confirmed" or "fallback", its time no longer counts, and the game waits until one is set again.
namespace ThornwakeIsland::Data::Hourglass
{

constexpr DateTime EPOCH = Engine::UnixEpoch;

DateTime ProjectedNow();
DateTime UnprojectedNow(); // the device's time moved the other way: as far behind it as ProjectedNow is ahead

// Turns a moment on the device's clock into the game's time, and back.
DateTime ProjectDateTime(DateTime deviceTime);
DateTime UnprojectDateTime(DateTime gameTime);

// How far game time is ahead of the device. Saved with the game, like the moment when the game began.
TimeSpan Offset();
void SetOffset(TimeSpan offset);
DateTime Start();
void SetStart(DateTime start);
TimeSpan Duration(); // since Start

// For the developers' time skip.
void AddOffset(TimeSpan span);
void RemoveOffset(TimeSpan span);

bool IsChecked();  // a time was set, and still counts
bool IsEnforced(); // it came from the server
bool CanCheck();   // the network is there, so a server can be asked

TimeSpan CalculateOffset(DateTime serverTime);

// Sets the clock. With success the time is the server's; without, the caller passes the device's in its place.
void EnforceServerTime(bool success, DateTime serverTime);
void Invalidate();

// Called once a frame. When the network comes or goes, the time no longer counts.
void Tick();

// Times as feature states keep them: milliseconds since 1970, in plain digits that read back to the same millisecond.
// What is no number, or no time of this calendar, reads as the smallest date.
double ConvertToUnixTimestamp(DateTime date);
DateTime ConvertFromUnixTimestamp(double timestamp);
std::string DateTimeToString(DateTime time);
DateTime DateTimeFromString(std::string_view text);

extern Engine::Event<> onInternetReachabiliyChange; // raised by Tick when the time no longer counts
extern Engine::Event<> onHourglassCheck;            // raised by EnforceServerTime when a time was set

}
