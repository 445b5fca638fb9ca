#pragma once

#include "content/records/Base.h"

namespace ThornwakeIsland::Data
{

class Amount;
class Assignment;
class DescriptionInfo;
class Energy;
class Equipment;
class Health;
class IconInfo;
class Location;
class LookInfo;
class Skill;

// A castaway. Without energy they count as dead until they have healed.
class Person : public Base
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Person");

    Data::DescriptionInfo* DescriptionInfo = nullptr;
    Data::IconInfo* IconInfo = nullptr;
    Data::LookInfo* LookInfo = nullptr; // none for birds
    Health* _LegacyHealth = nullptr;
    Data::Energy* Energy = nullptr;
    Data::Equipment* Equipment = nullptr;
    Data::Assignment* Assignment = nullptr; // the same record as the place's; null when idle
    List<Skill*> Skills;
    bool Vanilla = false; // a regular castaway, who counts in averages
    List<Text> _LegacyCanEat;
    Amount* Charge = nullptr;         // uses left; null for those who stay
    Location* FromLocation = nullptr; // where their card comes from, not saved
    Location* ToLocation = nullptr;   // where their card goes, not saved
};

}
