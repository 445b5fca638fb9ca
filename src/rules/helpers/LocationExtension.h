#pragma once

#include "content/records/Modifier.h"
#include "content/records/places/Location.h"

#include <optional>
#include <string_view>

namespace ThornwakeIsland
{
class Enemy;
}

namespace ThornwakeIsland::Data
{
class Build;
class Explore;
class Forage;
class Labor;
class Search;
}

// What a place is at: its stage, its work, its price, its stories, and what it produces.
namespace ThornwakeIsland::Logic::LocationExtension
{

// Work. All of these answer no for a place to which nobody was sent.
bool IsOccupied(const Data::Location* location);
bool IsReadyForWork(const Data::Location* location); // people are there, and wait to be sent off
bool IsBusyWorking(const Data::Location* location);
bool IsDoneWorking(const Data::Location* location);
float SkillAtWork(const Data::Location* location, Data::SkillType type); // of all who are there together

// An exploration first discovers its site, then searches it for parts. It is in the stage that is unlocked.
bool HasDiscover(const Data::Explore* explore);
bool HasSearch(const Data::Explore* explore);
bool IsDiscover(const Data::Explore* explore);
bool IsSearch(const Data::Explore* explore);
bool IsFound(const Data::Explore* explore); // all of it is discovered
bool IsBuilt(std::string_view id);          // such a building stands
float Known(const Data::Explore* explore);  // how much of the site is discovered, as 0 to 1
bool HasAvailableParts(const Data::Search* search);
bool HasAvailableParts(const Data::Explore* explore);
void ChangeFromDiscoverToSearch(Data::Explore* explore);

// Stories that wait at a place, each at most once.
bool HasStories(const Data::Location* location);
void AddStory(Data::Location* location, Data::Story* story);
void RemoveStory(Data::Location* location, const Data::Story* story);
void RemoveStory(Data::Location* location, std::string_view storyId);

// Who has to be fought at a place, and whether there is a garden. Only the first of the place's stories counts.
std::optional<Enemy> GetEnemy(const Data::Explore* explore);
bool GetGarden(const Data::Explore* explore);

// The price of working at a place; a building also asks for parts.
bool IsPayed(const Data::Location* location);
bool CanPay(const Data::Location* location);
bool Pay(Data::Location* location); // answers whether the place is paid afterwards
bool ContainsGemCost(const Data::Location* location);

// Some prices are parts of what the player has. They are worked out when the place opens, and stay.
void CreateDynamicCost(Data::Location* location);
List<Data::ItemAmount*> CalculateCostFromDynamicCost(const List<Data::ItemModifier*>& modifiers);

// Spots that hand out single things, such as tools or pearls, instead of a resource.
bool HasConsumables(const Data::Forage* forage);
float NumOfConsumables(const Data::Forage* forage);

// Labour. Rates are units an hour of game time; none for cages and workshops, which produce nothing.
bool HasProduction(const Data::Labor* labor);
std::optional<Data::ItemModifier> Calculate(const Data::Labor* labor, DateTime time);

// What was made between two moments, with everybody's hours and the bottle reckoned exactly.
Data::ItemModifier Production(const Data::Labor* labor, DateTime start, DateTime end);

void Unlock(Data::Location* location); // works its price out first
void Lock(Data::Location* location);   // calls off a search that is under way

}
