#pragma once

#include "engine/core/Asked.h"
#include "engine/core/values/DateTime.h"
#include "rules/managers/Dial.h"

#include <functional>
#include <memory>
#include <string_view>
#include <utility>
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

// What rules want players to see. Rules know no screens: they ask for it here, and src/game/Showing.cpp puts in who shows it. What
// merely happened they tell by events. In programs without screens, as the tests of the rules are, none of this does anything, and
// everybody may go everywhere.
namespace ThornwakeIsland::Show
{

// --- Shown anew at the end of the frame

inline Engine::Asked<void()> Stocks; // the bar at the top
inline Engine::Asked<void()> People; // who is free
inline Engine::Asked<void(Logic::Dial dial)> Places;

// --- Queued: each is seen when what changed before has been seen

inline Engine::Asked<void(const std::vector<Data::Base*>& objects)> Changed; // wherever they are shown
inline Engine::Asked<void()> PartsInUse;
inline Engine::Asked<void()> Camp;
inline Engine::Asked<void()> Buildings;

inline Engine::Asked<void()> CloseDials;
// what runs the rule, or a story there, has led to a new place
inline Engine::Asked<void(Data::Base* origin, const Data::Base* place)> Discovery;
inline Engine::Asked<void(const Data::Location* place)> WorkDone;
inline Engine::Asked<void(Data::Build* site)> Built;
inline Engine::Asked<void(Data::Forage* spot, Data::Item* item)> Gathered;
inline Engine::Asked<void()> Potion; // a building has made one

// --- At once

inline Engine::Asked<void(Data::Person* person)> Card; // puts it on top
inline Engine::Asked<void(const Logic::Refusal& refusal)> Refused;
inline Engine::Asked<void(const Data::Person* person, Engine::TimeSpan left)> Resting; // fell, and is back after that time
inline Engine::Asked<void(Data::Person* helper)> Unfolded;                             // who lay folded in the day's parcel
inline Engine::Asked<void(const Delivery& gift)> NoRoom;                               // for a part of it, which has come as gems

// How much of what is gathered or made finds no room in the store.
inline Engine::Asked<void(const std::vector<std::pair<const Data::Item*, float>>& rest)> WontFit;

// What a price lacks; and whether to spend many gems on it, which MissingManager::Confirm hears.
inline Engine::Asked<void(const std::shared_ptr<MissingInfo>& info)> Missing;
inline Engine::Asked<void(std::function<int()> price, const Data::Base* what)> AskForGems;

// The store sells this product; ShopManager::OnPurchase gives what is in it when it was paid for.
inline Engine::Asked<void(std::string_view sku)> Store;

// What was made while nobody played. Calls back when the player has read it.
inline Engine::Asked<void(const std::shared_ptr<Logic::LaborGain>& gain, std::function<void()> then)> TimeAway;

// --- One question: whether the tutorial lets the player send somebody there

inline Engine::Asked<bool(const Data::Location* place, const Data::Person* person)> MaySend = [](const Data::Location*, const Data::Person*)
{ return true; };

}
