#pragma once

#include "content/records/Amount.h"

namespace ThornwakeIsland::Data
{

// A change to be made to an amount, in numbers or in parts of what is there. Its class tells what it changes.
class Modifier : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Modifier");

    float Min = 0;
    float Max = 0;
    float Current = 0;
    float PercentCurrent = 0;
    float PercentMax = 0;
    Text TargetMax;     // "percentCurrent" or "percentMax": Max is worked out from the amount that is changed
    Text TargetCurrent; // the same for Current
};

class DurationModifier : public Modifier
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("DurationModifier");
};

class ItemModifier : public Modifier
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("ItemModifier");

    Data::Item* Item = nullptr;
};

class ItemAmountModifier : public Modifier
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("ItemAmountModifier");
};

class EnergyModifier : public Modifier
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("EnergyModifier");
};

class HealthModifier : public Modifier
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("HealthModifier");
};

class SkillModifier : public Modifier
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("SkillModifier");

    SkillType Type = SkillType::None;
};

// Read from saved games and written back; nothing uses it.
class CostModifier : public Modifier
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("CostModifier");
};

}
