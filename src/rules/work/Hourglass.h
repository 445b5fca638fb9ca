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
// Leaving the last two withdraws the time; the game then waits until one is set again.
namespace ThornwakeIsland::Data::Hourglass
{

constexpr DateTime EPOCH = Engine::UnixEpoch;

DateTime ProjectedNow();
DateTime UnprojectedNow(); // as far behind the device as ProjectedNow is ahead of it

// From a moment of the device to the same one of the game, and back.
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

bool IsChecked();  // a time was set, and not withdrawn since
bool IsEnforced(); // it came from the server
bool CanCheck();   // the network is there, so a server can be asked

TimeSpan CalculateOffset(DateTime serverTime);

// Sets the clock: with success to the server's time, without to what the caller takes in its place, the device's.
void EnforceServerTime(bool success, DateTime serverTime);
void Invalidate();

// Once a frame: withdraws the time when the network comes or goes.
void Tick();

// Times as feature states keep them: milliseconds since 1970, in plain digits that read back to the same millisecond.
// What is no number, or no time of this calendar, reads as the smallest date.
double ConvertToUnixTimestamp(DateTime date);
DateTime ConvertFromUnixTimestamp(double timestamp);
std::string DateTimeToString(DateTime time);
DateTime DateTimeFromString(std::string_view text);

extern Engine::Event<> onInternetReachabiliyChange; // Tick has withdrawn the time
extern Engine::Event<> onHourglassCheck;            // EnforceServerTime has set it

}
