#pragma once

#include "rules/hunt/HuntSettings.h"

#include <string>
#include <vector>

namespace ThornwakeIsland::Data
{
class HuntExplore;
class Person;
class Story;
}

// What is told in a hunt: one story for each of its three fights. The content has their words; the
// householder, their strength and what they give are filled in here.
namespace ThornwakeIsland::HuntStories
{

// The story of a fight, which waits at the place from then on. Null when the content has none that will do.
Data::Story* CreateStory(const Logic::HuntSettings& settings, int level, int tier, const std::string& enemyId, Data::HuntExplore* location,
                         const std::vector<Data::Person*>& people = {});

StoryRewardItem GenerateReward(const Logic::HuntSettings& settings, int tier);
void GainReward(const StoryRewardItem& reward); // flags are for pirates to give

// The parts that a hunt can bring, and the buildings that need them, one for one.
inline constexpr const char* RewardParts[] = {"part_tuft", "part_button", "part_feather", "part_tooth"};
inline constexpr const char* RewardBuildings[] = {"build_bolster", "build_shields", "build_duster", "build_milk_gate"};

}
