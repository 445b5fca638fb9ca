#pragma once

#include "content/records/Amount.h"

#include <vector>

namespace ThornwakeIsland::Data
{

class Person;

// How strong the player's regular castaways are. Fights, hunts and garden birds are made to measure.
namespace PeopleHelper
{

// Those who were ever there, each once.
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
