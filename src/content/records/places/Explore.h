#pragma once

#include "content/records/places/Location.h"

namespace ThornwakeIsland::Data
{

class MapSlot;

// First stage of an explore site: finding it.
class Discover : public Base
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Discover");

    Data::Amount* Amount = nullptr;
    Data::Duration* Duration = nullptr;
    List<ItemAmount*> Cost;
    List<ItemModifier*> DynamicCost;
};

// Second stage of an explore site: searching it for parts.
class Search : public Base
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Search");

    Data::Amount* Amount = nullptr;
    Data::Duration* Duration = nullptr;
    List<ItemAmount*> Parts; // still to be found here
    List<ItemAmount*> Cost;
    List<ItemModifier*> DynamicCost;
};

enum class ExploreType : int32_t
{
    Default,
    Friend,
    Hunt,
    Pirate
};

// A site on the island map. It is in the stage whose record is unlocked.
class Explore : public Location
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Explore");

    Data::Discover* Discover = nullptr;
    Data::Search* Search = nullptr;
    int SlotId = 0; // on the map
    ExploreType Type = ExploreType::Default;
};

// A friend's island.
class FriendExplore : public Explore
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("FriendExplore");

    MapSlot* _LegacySlot = nullptr; // in saved games that have a map of their own
};

class HuntExplore : public Explore
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("HuntExplore");
};

class PirateExplore : public Explore
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("PirateExplore");
};

}
