#pragma once

#include "content/records/game/GameData.h"
#include "rules/achievements/Achievement.h"

#include <deque>

// All achievements of the game. Rules and views tell what has happened, and it is counted for each of them. Before a game is
// loaded there are none, and nothing is counted.
namespace ThornwakeIsland::AchievementManager
{

// Makes them as the present game has them.
void Load();
List<Data::AchievementInfo> Save();

std::deque<Achievement>& Achievements(); // in the order in which they are listed
Achievement* GetAchievement(std::string_view id);

// The island has as much as this one counts. Buildings, tools and upgrades are only so many; there is always more of the rest.
bool HasIslandEnoughFor(const Achievement& achievement);

// An amount that doesn't increment is a total: it never lowers what was counted.
void TriggerEvent(EventTrigger event, std::string_view target = {}, float amount = 1, bool increments = true);

}
