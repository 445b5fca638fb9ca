#pragma once

#include "content/records/RecordClasses.h"

#include <string>

namespace ThornwakeIsland::Data
{

class Item;

// A number within bounds: a stock and its cap, a price and what was paid of it, how far some work is.
class Amount : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Amount");

    // The stored value within the bounds. The upper bound is asked first, which shows when the two are swapped.
    float Current() const { return RawCurrent > Max ? Max : RawCurrent < Min ? Min : RawCurrent; }

    float Min = 0;
    float Max = 0;
    float RawCurrent = 0;   // may lie outside the bounds when the flags allow it
    float Sequence = 0;     // counts the changes
    bool Unlimited = false; // changes leave the numbers alone; never empty and never full
    bool Overflow = false;  // a change may go above Max
    bool Underflow = false; // a change may go below Min
};

class Health : public Amount
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Health");
};

class Energy : public Amount
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Energy");
};

// An amount of one item, the unit of costs, parts and yields. A cost asks for Max and counts what was paid.
class ItemAmount : public Amount
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("ItemAmount");

    Data::Item* Item = nullptr;
    float Chance = 1; // weight when one entry of a list is drawn
};

enum class SkillType : int32_t
{
    None,
    Explore,
    Forage,
    Build,
    Consume,
    Fight
};

// How good somebody is at one kind of work.
class Skill : public Amount
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Skill");

    SkillType Type = SkillType::None;
    bool IsHidden = false;
};

// What a change did to an amount, or an amount's three numbers at one moment. A plain value.
struct Change
{
    float Current = 0;
    float Max = 0;
    float Min = 0;

    Change Inverse() const { return {-Current, -Max, -Min}; }
    std::string ToString() const;

    friend bool operator==(const Change&, const Change&) = default;
};

}
