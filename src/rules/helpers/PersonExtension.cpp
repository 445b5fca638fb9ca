#include "rules/helpers/PersonExtension.h"

#include "content/records/Assignment.h"
#include "content/records/Equipment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Bird.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Labor.h"
#include "content/records/places/Rehab.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/people/PersonManager.h"
#include "rules/work/Work.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland::Logic
{

using Data::Collection;
using Data::SkillType;

namespace PersonExtension
{

Data::Skill* FindSkill(const Data::Person* person, SkillType type)
{
    if (person)
        for (Data::Skill* skill : person->Skills)
            if (skill->Type == type) return skill;
    return nullptr;
}

float CurrentSkill(const Data::Person* person, SkillType type)
{
    const Data::Skill* skill = FindSkill(person, type);
    return skill ? skill->Current() : 0;
}

float MaxSkill(const Data::Person* person)
{
    float best = 0;
    if (person)
        for (Data::Skill* skill : person->Skills) best = std::max(best, skill->Max);
    return best;
}

float MaxSkill(const Data::Person* person, SkillType type)
{
    Data::Skill* skill = FindSkill(person, type);
    return skill ? skill->Max : 0;
}

bool IsVanilla(const Data::Person* person)
{
    return person && person->Vanilla;
}

bool IsBusy(const Data::Person* person)
{
    return person && person->Assignment;
}

bool IsHealing(const Data::Person* person)
{
    return IsBusy(person) && Is<Data::Rehab>(person->Assignment->Location);
}

bool IsDead(const Data::Person* person)
{
    return person && (BaseExtension::IsEmpty(person->Energy) || BaseExtension::IsEmpty(person->Charge));
}

bool HasCharges(const Data::Person* person)
{
    return person && person->Charge && !person->Charge->Unlimited;
}

bool IsAssignable(const Data::Person* person)
{
    return !IsBusy(person) && !IsDead(person);
}

bool IsAvailable(const Data::Person* person)
{
    return !LockExtension::IsLocked(person);
}

static bool Can(const Data::Person* person, SkillType type)
{
    return !BaseExtension::IsEqual(MaxSkill(person, type), 0);
}

bool CanExplore(const Data::Person* person)
{
    return Can(person, SkillType::Explore);
}

bool CanForage(const Data::Person* person)
{
    return Can(person, SkillType::Forage);
}

bool CanBuild(const Data::Person* person)
{
    return Can(person, SkillType::Build);
}

bool CanLabor(const Data::Person* person, const Data::Labor* labor)
{
    if (!CanForage(person)) return false;
    bool isBird = Is<Data::Bird>(person);
    switch (labor->Type)
    {
    case Data::LaborType::Resource: return !isBird;
    case Data::LaborType::Bird: return isBird;
    case Data::LaborType::Mech: return !isBird && !Is<Data::Mech>(person);
    }
    return false;
}

// The skill that a modifier changes, or null: who can't do something doesn't learn it either.
static Data::Skill* Changeable(const Data::Person* person, const Data::SkillModifier& modifier)
{
    Data::Skill* skill = FindSkill(person, modifier.Type);
    return skill && skill->Max != 0 ? skill : nullptr;
}

Data::Change Add(Data::Person* person, const Data::Modifier* modifier)
{
    if (auto* skill = As<Data::SkillModifier>(modifier)) return Add(person, *skill);
    if (auto* energy = As<Data::EnergyModifier>(modifier)) return Add(person, *energy);
    return {};
}

Data::Change Add(Data::Person* person, const Data::SkillModifier& modifier)
{
    Data::Skill* skill = Changeable(person, modifier);
    if (!skill) return {};
    Data::Change applied = BaseExtension::Change(skill, BaseExtension::Add(modifier));
    Collection::TryNotifyChange(person);
    return applied;
}

Data::Change Remove(Data::Person* person, const Data::SkillModifier& modifier)
{
    Data::Skill* skill = Changeable(person, modifier);
    if (!skill) return {};
    Data::Change applied = BaseExtension::Change(skill, BaseExtension::Remove(modifier));
    Collection::OnChanged.Raise(person); // also while a game is being installed
    return applied;
}

Data::Change Add(Data::Person* person, const Data::EnergyModifier& modifier, bool showEffect)
{
    constexpr float LeastEnergy = 10;
    Data::Energy* energy = person->Energy;
    if (!energy) return {};

    Data::Change before = BaseExtension::ToParticle(energy);
    float share = before.Current > 0 && before.Max > 0 ? before.Current / before.Max : 0;
    Data::Change applied = BaseExtension::Change(energy, BaseExtension::Add(modifier));
    Data::Change after = BaseExtension::ToParticle(energy);

    energy->Max = std::max(energy->Max, LeastEnergy);
    if (!BaseExtension::IsEqual(after.Max, before.Max))
    {
        bool isChanged = !BaseExtension::IsEqual(after.Current, before.Current);
        energy->RawCurrent = share * energy->Max + (isChanged ? std::copysign(applied.Current, modifier.Current) : 0);
    }
    if (Data::Change now = BaseExtension::ToParticle(energy); showEffect && now.Current > before.Current)
        PersonManager::AddPersonChangeTransition(person, before, now, ChangeTransitionType::Energy);
    Collection::TryNotifyChange(person);
    return applied;
}

// Takes the modifiers of the old thing off a person and puts those of the new one on.
template<class T> static T* Exchange(Data::Person* person, T*& place, T* thing)
{
    T* before = std::exchange(place, nullptr);
    if (before)
        for (Data::SkillModifier* modifier : before->SkillModifiers) Remove(person, *modifier);
    place = thing;
    if (thing)
        for (Data::SkillModifier* modifier : thing->SkillModifiers) Add(person, *modifier);
    return before;
}

Data::Tool* Equip(Data::Person* person, Data::Tool* tool)
{
    if (tool && !person->Equipment->CanEquipTool) return nullptr;
    if (auto* mech = As<Data::Mech>(person); mech && tool)
    {
        EquipItem(mech, tool);
        return nullptr;
    }
    Data::Tool* before = Exchange(person, person->Equipment->Tool, tool);
    Collection::OnChanged.Raise(person); // also while a game is being installed
    return before;
}

Data::Hat* Equip(Data::Person* person, Data::Hat* hat)
{
    if (hat && !person->Equipment->CanEquipHat) return nullptr;
    if (auto* mech = As<Data::Mech>(person); mech && hat)
    {
        EquipItem(mech, hat);
        return nullptr;
    }
    Data::Hat* before = Exchange(person, person->Equipment->Hat, hat);
    person->Equipment->CanEquipHat = false;
    Collection::TryNotifyChange(person);
    return before;
}

Data::Item* EquipItem(Data::Mech* mech, Data::Item* item)
{
    mech->Items.Add(item);
    Calculate(mech);
    Collection::TryNotifyChange(mech);
    return item;
}

void UseCharge(Data::Person* person)
{
    if (!HasCharges(person)) return;
    person->Charge->RawCurrent -= 1;
    if (IsDead(person)) // by the last charge or a fall: nobody heals them
        Collection::RemoveObject(person);
    else
        Collection::TryNotifyChange(person);
}

void Lock(Data::Person* person)
{
    LockExtension::Lock(person);
    if (IsBusy(person)) Work::Remove(person->Assignment->Location, person, true);
}

void Add(Data::Mech* mech, Data::Person* person)
{
    mech->Crew.Add(person);
}

void Remove(Data::Mech* mech, Data::Person* person)
{
    if (mech->Crew.Remove(person) && mech->Crew.IsEmpty()) mech->Crew = nullptr;
}

// What is built into a mech raises its skills above its crew's, but never above the crew's best.
static void CalculateItems(Data::Mech* mech)
{
    if (!mech->Equipment) mech->Equipment = New<Data::Equipment>();
    Data::Equipment* equipment = mech->Equipment;
    if (!equipment->Tool) equipment->Tool = New<Data::Tool>();
    if (!equipment->Hat) equipment->Hat = New<Data::Hat>();
    equipment->Tool->SkillModifiers.Clear();
    equipment->Hat->SkillModifiers.Clear();

    auto raise = [&](const List<Data::SkillModifier*>& modifiers)
    {
        for (Data::SkillModifier* modifier : modifiers)
            if (Data::Skill* skill = FindSkill(mech, modifier->Type)) skill->RawCurrent += modifier->Current;
    };
    for (Data::Item* item : mech->Items)
    {
        if (auto* tool = As<Data::Tool>(item))
        {
            for (Data::SkillModifier* modifier : tool->SkillModifiers) equipment->Tool->SkillModifiers.Add(modifier);
            raise(tool->SkillModifiers);
        }
        if (auto* hat = As<Data::Hat>(item)) raise(hat->SkillModifiers);
    }
}

void Calculate(Data::Person* person)
{
    auto* mech = As<Data::Mech>(person);
    if (!mech) return;
    for (Data::Skill* skill : mech->Skills) skill->Max = skill->RawCurrent = 0;
    if (mech->Crew.IsEmpty()) return;

    List<Data::Person*> crew;
    for (Data::Person* member : mech->Crew)
        if (!crew.Contains(member)) crew.Add(member);
    mech->Crew = crew;
    for (Data::Person* member : crew)
        for (Data::Skill* skill : mech->Skills)
            if (Data::Skill* theirs = FindSkill(member, skill->Type))
            {
                skill->Max += theirs->Max;
                skill->RawCurrent += theirs->Current();
            }
    CalculateItems(mech);
}

void Enter(Data::Mech* mech, const std::vector<Data::Person*>& people)
{
    for (Data::Person* person : people) Add(mech, person);
    Calculate(mech);
    bool wasParked = LockExtension::IsLocked(mech);
    if (wasParked && mech->Energy && BaseExtension::IsEqual(BaseExtension::Progress(mech->Energy), 0))
        mech->Energy->RawCurrent = mech->Energy->Max;
    LockExtension::Unlock(mech);
    Collection::TryNotifyChange(mech);
}

void Exit(Data::Mech* mech)
{
    mech->Crew.Clear();
    Lock(mech);
    Collection::TryNotifyChange(mech);
}

}

Data::Change SkillExtension::Work(const Data::Skill* skill)
{
    return {.Current = std::ceil(skill->Current())};
}

Engine::Sprite* SkillExtension::Icon(SkillType type)
{
    switch (type)
    {
    case SkillType::Explore: return Collection::GetIcon("exT");
    case SkillType::Forage: return Collection::GetIcon("frT");
    case SkillType::Build: return Collection::GetIcon("buT");
    case SkillType::Fight: return Collection::GetIcon("fiT");
    default: return nullptr;
    }
}

bool WantExtension::CanRemove(const Data::Want* want)
{
    return BaseExtension::IsEmpty(want->Amount);
}

}
