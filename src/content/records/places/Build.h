#pragma once

#include "content/records/places/Location.h"

namespace ThornwakeIsland::Data
{

enum class BuildType : int32_t
{
    None,
    Building,
    SpecialBuilding,
    Item,
    SpecialItem,
    Collection,
    FlagCollection
};

enum class BuildCategory : int32_t
{
    None,
    Labor,
    Skill,
    Utility,
    Special,
    Tool,
    Consume,
    Pearls,
    Heal,
    Convert,
    Hat,
    HuntBig,
    HuntSmall,
    Collection,
    PirateBig,
    PirateSmall,
    FlagCollection,
    Flag,
};

// Where a building stands in its line: hut, bigger hut, house.
class Tier : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Tier");

    int Level = 0;
    Text Id;              // of the line
    bool Visible = false; // drawn in the camp; only the highest finished level is
    BuildType Type = BuildType::None;
    BuildCategory Category = BuildCategory::None;
    int Order = 0; // within the category
};

// A building of the camp.
class Build : public Location
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Build");

    Data::Tier* Tier = nullptr;
    List<ItemAmount*> Parts; // needed besides the cost
    int SlotId = 0;          // in the camp
    bool Question = false;   // the toggle on its card
};

}
