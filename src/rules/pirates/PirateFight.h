#pragma once

#include "rules/fight/EnemySettings.h"

namespace ThornwakeIsland::PirateFight
{

// Somebody to fight: as strong as the castaways ask for, and drawn. The tier counts from 1.
EnemySettings MakeEnemy(int tier);

int Level(float fightSkill); // of all castaways together
float Chance(float roll);    // to win an exchange of blows; 0 to 100 for both

}
