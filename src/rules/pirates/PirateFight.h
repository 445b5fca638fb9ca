#pragma once

#include "rules/fight/EnemySettings.h"

namespace ThornwakeIsland::PirateFight
{

// Somebody to fight, drawn as in a hunt, but as strong as the castaways ask for. The tier counts from 1.
EnemySettings MakeEnemy(int tier);

int Level(float fightSkill); // of all castaways together

}
