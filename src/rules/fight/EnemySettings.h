#pragma once

namespace ThornwakeIsland
{

// How strong an enemy is that hunts and events make up, whoever comes to fight it.
struct EnemySettings
{
    int Level = 0, Tier = 0; // for which it was made
    float EnergyCurrent = 0, EnergyMax = 0;
    float FightSkillCurrent = 0, FightSkillMax = 0;
    float Chance = 0; // to win an exchange of blows, of 100

    static constexpr const char* ToString() { return "[EnemySettings]"; } // for the log

    template<class Io> void Fields(Io& field)
    {
        field("Level", Level);
        field("Tier", Tier);
        field("EnergyCurrent", EnergyCurrent);
        field("EnergyMax", EnergyMax);
        field("FightSkillCurrent", FightSkillCurrent);
        field("FightSkillMax", FightSkillMax);
        field("Chance", Chance);
    }
};

}
