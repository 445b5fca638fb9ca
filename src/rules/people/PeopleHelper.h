#pragma once

#include "content/records/Amount.h"

#include <vector>

namespace ThornwakeIsland::Data
{

class Person;

// How strong the player's castaways are, without birds, mechs and those who only help for a while. Fights, hunts and garden birds are made
// to match them.
namespace PeopleHelper
{

// All of these people who were ever on the island, each once.
std::vector<Person*> VanillaPeople();

// Averages over them, 0 when there is nobody to measure. The current skill is a person's own, without tool and hat; who lacks
// a skill doesn't count for it.
float HpAvgCurrent();
float HpAvgMax();
float SkillAvgCurrent(SkillType type);
float SkillAvgMax(SkillType type);

// How much of somebody's skill comes from what they carry and wear.
float EquipmentBonus(const Person* person, SkillType type);

}

}
