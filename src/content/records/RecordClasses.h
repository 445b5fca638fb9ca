#pragma once

#include "engine/core/values/DateTime.h"
#include "engine/core/values/List.h"
#include "engine/core/values/Record.h"
#include "engine/core/values/Table.h"
#include "engine/core/values/Text.h"

#include <array>
#include <string_view>

namespace ThornwakeIsland
{

using Engine::As;
using Engine::DateTime;
using Engine::Is;
using Engine::IsExactly;
using Engine::List;
using Engine::New;
using Engine::Table;
using Engine::Text;
using Engine::TimeSpan;

}

namespace ThornwakeIsland::Data
{

// All classes of records, each under the one it derives from. Their numbers are the lines of this tree, counted from 1.
inline constexpr std::string_view ClassTree = R"(
Base
  Location
    Explore
      FriendExplore
      HuntExplore
      PirateExplore
    Forage
    Build
    Consume
    Labor
    Rehab
  Search
  Discover
  Item
    Resource
    Part
    Food
    Buff
    Hat
    Tool
    Key
  Person
    Bird
    Mech
  Recipe
    Want
    Story
    ShopItem
  Slot
    MapSlot
    CampSlot
  Map
  Camp
Amount
  Health
  Energy
  ItemAmount
  Skill
Modifier
  DurationModifier
  ItemModifier
  ItemAmountModifier
  EnergyModifier
  HealthModifier
  SkillModifier
  CostModifier
Lock
Tier
DescriptionInfo
IconInfo
LookInfo
Duration
Equipment
Assignment
Tutorial
RehabEffect
PercentReduction
TimedEffect
LaborTracking
GameData
World
Settings
LiveEvent
GardenData
CookBook
CookBookVersion
VersionOverride
LocalizationData
)";

struct ClassLine
{
    std::string_view Name;
    size_t Depth = 0;
};

inline constexpr auto ClassLines = []
{
    std::array<ClassLine, std::ranges::count(ClassTree, '\n')> lines;
    size_t line = 0;
    for (size_t at = 0; at < ClassTree.size(); ++line)
    {
        size_t end = ClassTree.find('\n', at);
        size_t name = ClassTree.find_first_not_of(' ', at);
        lines[line] = {ClassTree.substr(name, end - name), name - at};
        at = end + 1;
    }
    return lines;
}();

// The numbers of a class and of what derives from it. A name that the tree doesn't have fails to compile.
consteval Engine::RecordClass ClassOf(std::string_view name)
{
    size_t first = 1;
    while (ClassLines.at(first).Name != name) ++first;
    size_t last = first;
    while (last + 1 < ClassLines.size() && ClassLines[last + 1].Depth > ClassLines[first].Depth) ++last;
    return {uint16_t(first), uint16_t(last)};
}

// The name of a record's own class, for messages.
inline std::string_view ClassName(const Engine::Record& record)
{
    return ClassLines[record.ClassNumber()].Name;
}

}
