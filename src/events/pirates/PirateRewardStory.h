#pragma once

#include "rules/pirates/PirateRecords.h"
#include "story/StoryManager.h"

// How the pirates hand over what they give: by a short story, whose last answer takes it.
namespace ThornwakeIsland::PirateRewardStory
{

void Tell(const StoryRewardItem& reward, Data::Location* place, const StoryManager::People& people);

// What an answer takes, of whatever story; none when it takes nothing.
std::optional<StoryRewardItem> Read(StoryChoice& choice);

}
