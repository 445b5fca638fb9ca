/*
 * Turns a type into the number that stands for it in a save, at compile time. KeyOf swaps a record
 * for the root of its family, then PlaceIn walks KnownTypes until it meets that type. The order of
 * the list is therefore part of the format: a type put in or taken out in the middle shifts the
 * keys after it, and existing saves would no longer match. Adding at the end leaves the present
 * keys alone.
 */
#pragma once

#include "content/records/Assignment.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/Duration.h"
#include "content/records/Equipment.h"
#include "content/records/IconInfo.h"
#include "content/records/LookInfo.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/GameData.h"
#include "content/records/game/GardenData.h"
#include "content/records/game/LocalizationData.h"
#include "content/records/game/Settings.h"
#include "content/records/game/Tutorial.h"
#include "content/records/game/World.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Consume.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Map.h"
#include "content/records/places/Rehab.h"
#include "content/records/recipes/Story.h"
#include "content/records/recipes/Want.h"
#include "save/records/EnumMembers.h"

namespace ThornwakeIsland::Format
{

// Carries its types as parameters and holds nothing; an object of it is passed merely to let
// PlaceIn deduce the list.
template<class... T> struct Types
{
};
// Key and value both count, in this order: Text with int has key 102, int with Text has 103.
// RootOf doesn't look inside, so entries with Recipe* and with Base* stay apart, as 83 and 84.
template<class K, class V> using Pair = Table<K, V>::Entry;

// Everything that the save format knows. A type's key is its place in this list, counted from 0.
using KnownTypes = Types<
    // kinds of the three families; they are looked up as their root
    Data::Skill, Data::Health, Data::Energy, Data::ItemAmount,                                                                       // 0
    Data::HealthModifier, Data::SkillModifier, Data::CostModifier, Data::ItemModifier, Data::ItemAmountModifier,                     // 4
    Data::EnergyModifier, Data::DurationModifier,                                                                                    // 9
    Data::Forage, Data::Location, Data::Build, Data::Consume, Data::FriendExplore, Data::Explore, Data::Resource, Data::Item,        // 11
    Data::Food, Data::Buff, Data::Tool, Data::Key, Data::Want, Data::Recipe, Data::Story, Data::MapSlot, Data::Slot, Data::CampSlot, // 19
    Data::Camp, Data::Map, Data::Search, Data::Discover, Data::Rehab, Data::Bird, Data::Person, Data::Mech, Data::ShopItem,          // 29
    Data::HuntExplore, Data::PirateExplore, Data::Labor, Data::Part, Data::Hat,                                                      // 38
    // records and enumerations
    Data::GameData, Data::CookBook, Data::DescriptionInfo, Data::IconInfo, Data::LookInfo, Data::Duration, Data::Amount,         // 43
    Data::Assignment, Data::Lock, Data::Modifier, Data::Base, Data::BuildType, Data::Tier, Data::Tutorial, Data::Equipment,      // 50
    Data::RarityType, Data::World, Data::TimedEffect, Data::LaborTracking, Data::RehabEffect, Data::SkillType,                   // 58
    Data::AssignmentState, Data::AssignmentType, Data::ShopItemType, Data::BuildCategory, Data::Settings, Data::AchievementInfo, // 64
    Data::CookBookVersion, Data::GardenData, Data::LiveEventState, Data::LiveEvent, Data::LaborType, Data::ItemLayout,           // 70
    Data::SlotType, Data::VersionOverride, Data::RushType, Data::PartType, Data::ExploreType, Data::LocalizationData,            // 76
    Data::PercentReduction,                                                                                                      // 82
    // entries of tables
    Pair<Text, Data::Recipe*>, Pair<Text, Data::Base*>, Pair<Text, List<Data::Base*>>, Pair<Text, List<Data::Want*>>,    // 83
    Pair<Text, Data::Story*>, Pair<Data::Want*, List<Text>>, Pair<Text, Data::Amount*>, Pair<Text, Data::LiveEvent*>,    // 87
    Pair<Text, Text>, Pair<int, Data::Want*>, Pair<Text, List<int>>, Pair<Text, Data::ShopItem*>, Pair<int, List<Text>>, // 91
    Pair<Data::Person*, DateTime>, Pair<Text, Data::MapSlot*>, Pair<int, Data::Slot*>, Pair<Text, Data::CampSlot*>,      // 96
    Pair<Text, List<Data::CampSlot*>>, Pair<Text, List<Data::Slot*>>, Pair<Text, int>, Pair<int, Text>>;                 // 100

// The place of a type in a list, or -1.
template<class T, class... Known> constexpr int PlaceIn(Types<Known...>)
{
    int place = 0;
    // The fold stops at the first match, and each miss before it adds one. Searching A, B, C for
    // B, the miss at A raises place to 1 and B ends the search, so the answer is 1.
    return ((std::same_as<T, Known> || (++place, false)) || ...) ? place : -1;
}

// The key under which a type is written and read; a derived record has its root's.
template<class T> inline constexpr int KeyOf = PlaceIn<RootOf<T>>(KnownTypes());

// Skill stands at 0 and Hat at 42, yet they get the places of their roots, Amount at 49 and Base
// at 53. GameData and PercentReduction mark where the records and enumerations begin and end.
static_assert(KeyOf<Data::Skill> == 49 && KeyOf<Data::Hat> == 53 && KeyOf<Data::GameData> == 43 && KeyOf<Data::PercentReduction> == 82);
// The first and last table entries, and a type outside the list, which must give -1 and not the
// list's length of 104.
static_assert(KeyOf<Pair<Text, Data::Recipe*>> == 83 && KeyOf<Pair<int, Text>> == 103 && KeyOf<std::string> == -1);

}
