#pragma once

#include "rules/stories/StoryReward.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

// What hunts and pirates do alike when they give something.
namespace ThornwakeIsland::Prizes
{

// Of each building that isn't finished, its part.
std::vector<const char*> PartsInUse(std::span<const char* const> buildings, std::span<const char* const> parts);

// One of a table, by chance; essence only for who knows it. Some of a resource when there is nothing to draw.
StoryRewardItem Draw(const std::vector<StoryRewardItem>& table);

// Says which one it is, and how much of a resource. What only one of them gives, they say themselves.
void Specify(StoryRewardItem& prize);

// "5x Healing Potion", "+120 Wood", with that amount: a value for StoryTemplate::Fill.
std::string Describe(const StoryRewardItem& prize, const std::string& amount);

// Puts it into the player's hands, and books it under who gave it. What finds no room in the store comes as gems.
void Give(const StoryRewardItem& prize, std::string_view giver);

}
