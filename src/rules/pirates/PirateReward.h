#pragma once

#include "rules/pirates/PirateRecords.h"

// What the pirates give.
namespace ThornwakeIsland::PirateReward
{

// For a challenge that was won: the first, second or third of a visit, or the captain (3). Some of a resource when the table has
// nothing that would be of use.
StoryRewardItem Draw(const PirateRewards& tables, int place, const PirateData& data);

// For a visit in which everything was won. It may be one that the player has.
StoryRewardItem DrawFlag(const PirateRewards& tables);

// Puts it into the player's hands; flags go to the washing line.
void Give(const StoryRewardItem& reward, const PirateRewards& tables, PirateData& data);

}
