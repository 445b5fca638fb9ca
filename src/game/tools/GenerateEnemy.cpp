#include "game/tools/GenerateEnemy.h"

#include "rules/hunt/HuntSettings.h"

#include <fmt/format.h>

namespace ThornwakeIsland::GenerateEnemy
{

std::string Table()
{
    constexpr int Levels = 300;
    Logic::HuntSettings settings;
    settings.PremadeFights.clear();
    std::string table = "level,tier,energy,fight,chance\n";
    for (int level = 1; level <= Levels; ++level)
        for (int tier = 1; tier <= Logic::HuntSettings::Tiers; ++tier)
        {
            const EnemySettings enemy = settings.Create(tier, level);
            table += fmt::format("{},{},{},{},{}\n", level, tier, enemy.EnergyMax, enemy.FightSkillMax, enemy.Chance);
        }
    return table;
}

}
