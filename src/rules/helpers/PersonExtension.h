#pragma once

#include "content/records/Modifier.h"
#include "content/records/people/Person.h"

#include <vector>

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland::Data
{
class Hat;
class Labor;
class Mech;
class Tool;
class Want;
}

namespace ThornwakeIsland::Logic
{

// How a change of a person is shown.
enum class ChangeTransitionType
{
    Energy,
    ForageSkill,
    ExploreSkill,
    BuildSkill,
    FightSkill,
    HatEquip,
    ToolEqip,
    UpgradePerson
};

// What people can do, how they are, and what changes them. Null is nobody: without skills, not busy and not dead.
namespace PersonExtension
{

Data::Skill* FindSkill(const Data::Person* person, Data::SkillType type); // or null
float CurrentSkill(const Data::Person* person, Data::SkillType type);     // as it is now; 0 without it
float MaxSkill(const Data::Person* person);                               // the highest skill that the person has
float MaxSkill(const Data::Person* person, Data::SkillType type);
bool IsVanilla(const Data::Person* person);

bool IsBusy(const Data::Person* person);
bool IsHealing(const Data::Person* person);
bool IsDead(const Data::Person* person); // out of energy, or used up
bool HasCharges(const Data::Person* person);
bool IsAssignable(const Data::Person* person);
bool IsAvailable(const Data::Person* person); // unlocked

bool CanExplore(const Data::Person* person);
bool CanForage(const Data::Person* person);
bool CanBuild(const Data::Person* person);
bool CanLabor(const Data::Person* person, const Data::Labor* labor);

// Changes a skill that the person has, or the energy. Energy keeps its filled share when its bound moves, and the bound never
// stays below 10. Both tell the game, and answer what was applied.
Data::Change Add(Data::Person* person, const Data::Modifier* modifier); // changes skill or energy, whichever the modifier speaks of
Data::Change Add(Data::Person* person, const Data::SkillModifier& modifier);
Data::Change Add(Data::Person* person, const Data::EnergyModifier& modifier, bool showEffect = false);
Data::Change Remove(Data::Person* person, const Data::SkillModifier& modifier);

// Gives a tool or a hat, null to take it away, and answers what was there before. A hat can be given once only.
// What a mech gets is built into it.
Data::Tool* Equip(Data::Person* person, Data::Tool* tool);
Data::Hat* Equip(Data::Person* person, Data::Hat* hat);
Data::Item* EquipItem(Data::Mech* mech, Data::Item* item);

// Some people help only a few times: takes one of these off. After the last one they leave the game.
void UseCharge(Data::Person* person);

void Lock(Data::Person* person); // and takes them off their work

// A mech is as able as its crew together, with what is built into it. It is there while it has one.
void Add(Data::Mech* mech, Data::Person* person);
void Remove(Data::Mech* mech, Data::Person* person);
void Calculate(Data::Person* person); // only mechs need it
void Enter(Data::Mech* mech, const std::vector<Data::Person*>& people);
void Exit(Data::Mech* mech);

}

namespace SkillExtension
{
// What somebody with this skill gets done in one step of work.
Data::Change Work(const Data::Skill* skill);

Engine::Sprite* Icon(Data::SkillType type); // null for one that has none
}

namespace WantExtension
{
// Whether a want has fired as often as it may.
bool CanRemove(const Data::Want* want);
}

}
