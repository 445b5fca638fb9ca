#pragma once

#include "engine/core/Event.h"
#include "engine/core/values/DateTime.h"

#include <string>
#include <vector>

namespace ThornwakeIsland::Data
{
class GameData;
}

// Reminds players of their island while they are away: of work that ends, of boosts that run out, and of people who are well
// again. Each time the player leaves, the game is looked at anew, and what was planned before is forgotten.
namespace ThornwakeIsland::Notifications
{

enum class Ids
{
    FirstTaskToComplete = 0,
    MoreThanTwoHours = 1,
    Common1 = 10, // come back: a day after the first work has ended, and later
    Common2 = 11,
    Common3 = 12,
    Common4 = 13,
    RehabDone = 20,
    Hunt = 30,
    Pirate = 40,
    LaborBoost = 50,
    SteamEngine = 51,
};

struct NotificationInfo
{
    Ids id;
    Engine::DateTime time; // UTC, by the device's clock
    std::string body;
};

struct Facts
{
    const Data::GameData& Game;
    Engine::DateTime GameNow, DeviceNow; // UTC; they differ when the device's clock is wrong
};

// The reminders of one plan, while it is put together.
struct Agenda
{
    const Engine::DateTime GameNow, DeviceNow;
    std::vector<NotificationInfo> Planned = {};

    void Add(Ids id, Engine::TimeSpan fromNow, std::string body);
    void AddAt(Ids id, Engine::DateTime time, int text); // at this time of the game's clock, unless it is over
};

// Raised for each plan: features add their own reminders to it.
inline Engine::Event<Agenda&> OnPlan;

std::vector<NotificationInfo> Plan(const Facts& facts); // the latest first

bool AreWanted();
void SetWanted(bool are); // the device keeps that

void Init();
void RegisterNotifications(); // plans anew, unless the player wants none
void CancelScheduledNotifications();
void ClearDeliveredNotifications();

}
