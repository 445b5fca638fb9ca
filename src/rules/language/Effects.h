#pragma once

#include "content/records/Base.h"

#include <functional>
#include <vector>

namespace pugi
{
class xml_node;
}

// The single effects that rules are made of. Each function reads an element once and answers what it does whenever the rule
// runs for an origin. The element's selectors say whom it changes.
namespace ThornwakeIsland::Logic
{

using Effect = std::function<void(Data::Base* origin)>;

// Lets the views that show these objects show them anew, each after what it still has to play. Not while a new game is made.
void RefreshViews(const std::vector<Data::Base*>& changed);

// Choices by chance, and effects within effects.
Effect GainSelect(const pugi::xml_node& element);
Effect GainNested(const pugi::xml_node& element);

// Stocks, locks, prices and durations.
Effect GainUnlock(const pugi::xml_node& element);
Effect GainLock(const pugi::xml_node& element);
Effect GainItemModifier(const pugi::xml_node& element);
Effect GainCap(const pugi::xml_node& element);
Effect GainItemAmountModifier(const pugi::xml_node& element);
Effect GainDurationModifier(const pugi::xml_node& element);
Effect GainUpgrade(const pugi::xml_node& element);

// People, and what objects remember.
Effect GainSkillModifier(const pugi::xml_node& element);
Effect GainEnergyModifier(const pugi::xml_node& element);
Effect GainAddMemory(const pugi::xml_node& element);
Effect GainRemoveMemory(const pugi::xml_node& element);

// Features of the game, and what is outside of it.
Effect GainStory(const pugi::xml_node& element);
Effect GainWorld(const pugi::xml_node& element);
Effect GainPotions(const pugi::xml_node& element);
Effect GainPearls(const pugi::xml_node& element);
Effect GainGardenReward(const pugi::xml_node& element);
Effect GainRateApp(const pugi::xml_node& element);
Effect GainLikePage(const pugi::xml_node& element);
Effect GainTwitter(const pugi::xml_node& element);
Effect GainSupport(const pugi::xml_node& element);
Effect GainPi2Store(const pugi::xml_node& element);
Effect GainPi2Seen(const pugi::xml_node& element);
Effect GainPi2Playing(const pugi::xml_node& element);

}
