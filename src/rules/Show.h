#pragma once

#include "engine/core/values/DateTime.h"
#include "rules/managers/Dial.h"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

namespace ThornwakeIsland
{
struct Delivery;
struct MissingInfo;
}

namespace ThornwakeIsland::Data
{
class Base;
class Build;
class Forage;
class Item;
class Location;
class Person;
}

namespace ThornwakeIsland::Logic
{
class LaborGain;
struct Refusal;
}

// What rules want players to see. Rules know no screens: they ask for it here, and src/game/Show.cpp knows who shows it. What
// merely happened they tell by events. In programs without screens, as the tests of the rules are, src/rules/NoScreens.cpp
// stands in, and none of this does anything.
namespace ThornwakeIsland::Show
{

// --- Shown anew at the end of the frame

void Stocks(); // the bar at the top
void People(); // who is free
void Places(Logic::Dial dial);

// --- Queued: each is seen when what changed before has been seen

void Changed(const std::vector<Data::Base*>& objects); // wherever they are shown
void PartsInUse();
void Camp();
void Buildings();

void CloseDials();
void Discovery(Data::Base* origin, const Data::Base* place); // what runs the rule, or a story there, has led to a new place
void WorkDone(const Data::Location* place);
void Built(Data::Build* site);
void Gathered(Data::Forage* spot, Data::Item* item);
void Potion(); // a building has made one

// --- At once

void Card(Data::Person* person); // puts it on top
void Refused(const Logic::Refusal& refusal);
void Resting(const Data::Person* person, Engine::TimeSpan left); // fell, and is back after that time
void Unfolded(Data::Person* helper);                             // who lay folded in the day's parcel
void NoRoom(const Delivery& gift);                               // for a part of it, which has come as gems

// What a price lacks; and whether to spend many gems on it, which MissingManager::Confirm hears.
void Missing(const std::shared_ptr<MissingInfo>& info);
void AskForGems(std::function<int()> price);

// The store sells this product; ShopManager::OnPurchase gives what is in it when it was paid for.
void Store(std::string_view sku);

// What was made while nobody played. Calls back when the player has read it.
void TimeAway(const std::shared_ptr<Logic::LaborGain>& gain, std::function<void()> then);

// --- One question: whether the tutorial lets the player send somebody there

bool MaySend(const Data::Location* place, const Data::Person* person);

}
