#pragma once

#include "content/records/Modifier.h"
#include "rules/helpers/MissingItem.h"

#include <vector>

namespace ThornwakeIsland::Data
{
class Base;
class Build;
class Location;
class Resource;
}

namespace ThornwakeIsland::Logic
{
class CostGain;
}

// Prices in gems. What is taken is negative, what is missing is positive.
namespace ThornwakeIsland::ShopManager
{

Data::ItemModifier Gems(float amount); // a change of so many gems

float GetResourceWeight(const Data::Base* resource); // how common a resource is: the lower, the dearer

// What a gift of so many percent of a store comes to: less of what is dear.
float PartOfStore(const Data::Resource* resource, int percent);

// What a line, a change or an amount costs. Only food, wood, rope, stone, metal and coal have a price: others come back as
// they are.
MissingItem CalculateCost(const MissingItem& line);
Data::ItemModifier CalculateCost(const Data::ItemModifier& modifier);
float CalculateCost(float amount, const Data::Resource* resource);
int CalculateGain(float gems, const Data::Resource* resource); // how much of a resource so many gems buy

// What has to be bought to pay these lines, with the lines that buying parts brings; and the gems for all of it.
std::vector<MissingItem> CalculateMissingItems(const std::vector<MissingItem>& costs);
MissingItem CalculateSum(const std::vector<MissingItem>& costs);

// What finishing work, or healing, at once costs.
float CalculateRushCost(int seconds, int scale);
float CalculateRushCost(const Data::Location* location);
float CalculateHealCost(int seconds, int scale);
float CalculateHealCost(const Data::Location* location);

// What is still to do at a building, done at once; dearer for the higher levels of its line.
int GetCostOfTimeAndHp(const Data::Build* build);

// Sets a modifier to this part of its item's storage, but never to more than there is room for.
Data::ItemModifier* CalculateRefill(Logic::CostGain* pair, float percent); // null when it isn't of the shop
Data::ItemModifier* CalculateRefill(Data::ItemModifier* modifier, float percent);

// A gift of gems. The higher the exponent, the more often it is near the least.
Data::ItemModifier GenerateGems(int min, int max, int exponent);
float RushCostDiminishingReturns(float value, float scale);

}
