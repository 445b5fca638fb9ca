#include "rules/pirates/PirateFight.h"

#include "engine/core/Random.h"
#include "rules/people/PeopleHelper.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace ThornwakeIsland::PirateFight
{

static constexpr std::array<float, 3> TierFactor = {1, 1.5f, 2};

int Level(float fightSkill)
{
    return fightSkill < 200 ? 1 : int(std::min(std::nearbyint(double(fightSkill * 0.04f)), 200.0));
}

float Chance(float roll)
{
    constexpr std::array<float, 9> Borders = {0, 3, 7, 10, 27, 44, 70, 80, 90};
    for (size_t i = 0; i + 1 < Borders.size(); ++i)
        if (roll >= Borders[i] && roll < Borders[i + 1])
            return std::nearbyint((float(i + 1) + (roll - Borders[i]) / (Borders[i + 1] - Borders[i])) * 10);
    return 90;
}

EnemySettings MakeEnemy(int tier)
{
    using namespace Data;
    Engine::Random& random = Engine::Random::Shared();
    float one = random.Range(0.f, 100.f), other = random.Range(0.f, 100.f);
    auto [low, high] = std::minmax(one, other); // what one of the three gets, the others lack

    EnemySettings enemy;
    enemy.Tier = std::clamp(tier, 1, 3);
    enemy.Level = Level(PeopleHelper::SkillAvgCurrent(SkillType::Fight) * float(PeopleHelper::VanillaPeople().size()));
    float factor = TierFactor[size_t(enemy.Tier - 1)] * float(enemy.Level);
    enemy.EnergyCurrent = enemy.EnergyMax = std::nearbyint(100 + factor * 1.5f * (40 + 2 * (high - low)));
    enemy.FightSkillCurrent = enemy.FightSkillMax = std::nearbyint(15 + factor * 0.01f * (9 + 0.9f * low));
    enemy.Chance = Chance(100 - high);
    return enemy;
}

}
