#pragma once

#include "content/records/Amount.h"
#include "content/records/Assignment.h"
#include "content/records/Base.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/Duration.h"
#include "content/records/IconInfo.h"
#include "content/records/LookInfo.h"
#include "content/records/Modifier.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "save/records/EnumMembers.h"

// The small records that objects are made of.

namespace ThornwakeIsland::Format
{

// A text with an id isn't stored: the language tables have it.
template<> struct Stored<Data::DescriptionInfo>
{
    template<class Io> static void Fields(Io& field, Data::DescriptionInfo& info)
    {
        field.When(info.TitleId == 0, 1, info.Title);
        field.When(info.DescriptionId == 0, 2, info.Description);
        field.When(info.SubtitleId == 0, 3, info.Subtitle);
        field(4, info.IsTip);
        field(11, info.TitleId);
        field(12, info.DescriptionId);
        field(13, info.SubtitleId);
    }
};

template<> struct Stored<Data::IconInfo>
{
    template<class Io> static void Fields(Io& field, Data::IconInfo& info)
    {
        field(1, info.IconId);
        field(2, info.GroupIconId);
    }
};

template<> struct Stored<Data::LookInfo>
{
    template<class Io> static void Fields(Io& field, Data::LookInfo& info)
    {
        field(1, info.BodyIconId);
        field(2, info.HeadIconId);
        field(3, info.HairIconId);
        field(4, info.ArmNotEquipedIconId);
        field(5, info.ArmEquipedIconId);
    }
};

template<> struct Stored<Data::Duration>
{
    template<class Io> static void Fields(Io& field, Data::Duration& duration)
    {
        field(1, duration.Days);
        field(2, duration.Hours);
        field(3, duration.Minutes);
        field(4, duration.Seconds);
    }
};

template<> struct Stored<Data::Amount>
{
    using Kinds = KindsFrom<550, Data::Health, Data::Energy, Data::ItemAmount, Data::Skill>;

    template<class Io> static void Fields(Io& field, Data::Amount& amount)
    {
        field(1, amount.Min);
        field(2, amount.Max);
        field(3, amount.RawCurrent);
        field(4, amount.Sequence);
        field(5, amount.Unlimited);
        field(6, amount.Overflow);
        field(7, amount.Underflow);
    }
};

template<> struct Stored<Data::Health> : NoFields
{
};

template<> struct Stored<Data::Energy> : NoFields
{
};

template<> struct Stored<Data::ItemAmount>
{
    template<class Io> static void Fields(Io& field, Data::ItemAmount& amount)
    {
        field.Named(1, amount.Item);
        field(2, amount.Chance);
    }
};

template<> struct Stored<Data::Skill>
{
    template<class Io> static void Fields(Io& field, Data::Skill& skill)
    {
        field.Always(1, skill.Type);
        field(3, skill.IsHidden);
    }
};

template<> struct Stored<Data::Assignment>
{
    template<class Io> static void Fields(Io& field, Data::Assignment& work)
    {
        field(1, work.State);
        field(2, work.Start);
        field(3, work.End);
        field.Named(10, work.Location);
        field(11, work.People);
        field(20, work.Type);
        field(30, work.Progress);
        field.Messages(40, work.TimeStamps);
    }
};

template<> struct Stored<Data::Lock>
{
    // Unlike a new lock, one that is read begins unlocked.
    static Data::Lock* Make()
    {
        auto* lock = New<Data::Lock>();
        lock->State = false;
        return lock;
    }

    template<class Io> static void Fields(Io& field, Data::Lock& lock)
    {
        field(1, lock.State);
        field(2, lock.Count);
        field(3, lock.Blacklisted);
    }
};

template<> struct Stored<Data::Modifier>
{
    using Kinds = KindsFrom<500, Data::EnergyModifier, Data::HealthModifier, Data::SkillModifier, Data::CostModifier, Data::ItemModifier,
                            Data::ItemAmountModifier, Data::DurationModifier>;

    template<class Io> static void Fields(Io& field, Data::Modifier& modifier)
    {
        field(1, modifier.Min);
        field(2, modifier.Max);
        field(3, modifier.Current);
        field(4, modifier.PercentCurrent);
        field(5, modifier.PercentMax);
        field(6, modifier.TargetMax);
        field(7, modifier.TargetCurrent);
    }
};

template<> struct Stored<Data::EnergyModifier> : NoFields
{
};

template<> struct Stored<Data::HealthModifier> : NoFields
{
};

template<> struct Stored<Data::SkillModifier>
{
    template<class Io> static void Fields(Io& field, Data::SkillModifier& modifier) { field(1, modifier.Type); }
};

template<> struct Stored<Data::CostModifier> : NoFields
{
};

template<> struct Stored<Data::ItemModifier>
{
    template<class Io> static void Fields(Io& field, Data::ItemModifier& modifier) { field.Named(1, modifier.Item); }
};

template<> struct Stored<Data::ItemAmountModifier> : NoFields
{
};

template<> struct Stored<Data::DurationModifier> : NoFields
{
};

}
