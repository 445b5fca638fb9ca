#include "rules/hunt/HuntSettings.h"

#include "content/reading/Json.h"
#include "content/store/Collection.h"
#include "engine/core/Maths.h"
#include "engine/core/Random.h"
#include "rules/installation/Installation.h"

#include <algorithm>

namespace ThornwakeIsland::Logic
{

using Data::Collection;

using Data::Installation;
using Engine::Random;

namespace
{

struct Neighbour
{
    const char* Id;
    int MinLevel;
};
constexpr Neighbour Neighbours[] = {
    {"hunt_gremlin", 1},     {"hunt_monkey", 1},   {"hunt_treant", 1},      {"hunt_zombie", 1},     {"hunt_clown", 2},
    {"hunt_imp", 2},         {"hunt_wraith", 2},   {"hunt_ktroll", 3},      {"hunt_swampthing", 3}, {"hunt_maneatingplant", 4},
    {"hunt_bee", 4},         {"hunt_witch", 5},    {"hunt_thunderbird", 5}, {"hunt_kitten", 6},     {"hunt_golem", 7},
    {"hunt_cerberus", 14},   {"hunt_mothman", 14}, {"hunt_grouch", 15},     {"hunt_yeti", 15},      {"hunt_krampus", 20},
    {"hunt_mammoth", 20},    {"hunt_eye", 25},     {"hunt_tiger", 25},      {"hunt_goldhorn", 30},  {"hunt_jackalope", 30},
    {"hunt_chupacabra", 40}, {"hunt_dworm", 75},   {"hunt_bigfoot", 80},    {"hunt_loch", 80},      {"hunt_jersey", 100},
};

StoryReward Prizes(std::initializer_list<StoryRewardType> types)
{
    StoryReward reward;
    for (StoryRewardType type : types) reward.Rewards.push_back({.Type = type, .Chance = 10, .Amount = 10});
    return reward;
}

}

HuntSettings::HuntSettings()
{
    using enum StoryRewardType;
    Reward = {Prizes({Resource}), Prizes({Resource, Potion}), Prizes({Essence, Potion, Pearl, Part, Gem})};
    PremadeFights = {
        {.Level = 1, .Tier = 1, .EnergyCurrent = 50, .EnergyMax = 50, .FightSkillCurrent = 1, .FightSkillMax = 1, .Chance = 10}};
    for (const Neighbour& neighbour : Neighbours)
        Enemies.push_back({.MinLevel = neighbour.MinLevel, .Id = neighbour.Id, .Uid = int(Enemies.size())});
}

std::optional<HuntSettings> HuntSettings::FromJson(std::string_view text)
{
    HuntSettings settings;
    if (text.empty()) return settings;
    if (!Data::Json::Read(text).Into(settings)) return std::nullopt;
    const HuntSettings builtIn;
    if (settings.tierCoef.size() < Tiers) settings.tierCoef = builtIn.tierCoef;
    if (settings.Reward.size() < Tiers) settings.Reward = builtIn.Reward;
    if (settings._huntDuration <= 0) settings._huntDuration = builtIn._huntDuration;
    if (settings._huntCooldown <= 0) settings._huntCooldown = builtIn._huntCooldown;
    return settings;
}

// ---- Who is met ----

const std::vector<EnemySpawn>& HuntSettings::AllEnemies() const
{
    if (!allEnemies.empty() || !Installation::IsGameDataLoaded()) return allEnemies;
    for (const auto* list : {&Enemies, &EnemiesAddonOne, &EnemiesAddonTwo, &EnemiesAddonThree, &EnemiesAddonFour})
        allEnemies.insert(allEnemies.end(), list->begin(), list->end());
    std::erase_if(allEnemies, [](const EnemySpawn& enemy) { return !Collection::GetObject(enemy.Id); });
    std::ranges::stable_sort(allEnemies, {}, &EnemySpawn::Cid);
    return allEnemies;
}

const EnemySpawn* HuntSettings::RandomEnemy(int level) const
{
    const std::vector<EnemySpawn>& all = AllEnemies();
    auto chance = [level](const EnemySpawn& enemy) { return enemy.MinLevel <= level && level <= enemy.MaxLevel ? enemy.Chance : 0; };
    if (const EnemySpawn* drawn = Random::Shared().OneBy(all, chance)) return drawn;
    return all.empty() ? nullptr : &all.front();
}

// ---- How strong they are. In single precision, one step after the other, and rounded at the end ----

// Two cuts part 100 into three: one for each of the figures.
EnemySettings HuntSettings::Create(int tier, int level) const
{
    for (const EnemySettings& fight : PremadeFights)
        if (fight.Tier == tier && fight.Level == level) return fight;
    float first = Random::Shared().Range(0.0f, 100.0f), second = Random::Shared().Range(0.0f, 100.0f);
    auto [low, high] = std::minmax(first, second);
    float energy = CalculateEnergy(tier, level, high - low), fight = CalculateFightSkill(tier, level, low);
    return {.Level = level,
            .Tier = tier,
            .EnergyCurrent = energy,
            .EnergyMax = energy,
            .FightSkillCurrent = fight,
            .FightSkillMax = fight,
            .Chance = CalculateChance(100 - high)};
}

float HuntSettings::TierFactor(int tier) const
{
    return tierCoef[size_t(std::clamp(tier, 1, int(tierCoef.size())) - 1)];
}

float HuntSettings::CalculateEnergy(int tier, int level, float roll) const
{
    return Engine::Round(TierFactor(tier) * float(level) * hSFactor * (hSteep + hRoll * roll) + hZero);
}

float HuntSettings::CalculateFightSkill(int tier, int level, float roll) const
{
    return Engine::Round(TierFactor(tier) * float(level) * fSFactor * (fSteep + fRoll * roll) + fZero);
}

float HuntSettings::CalculateChance(float roll) const
{
    constexpr float Default = 50, Most = 90;
    for (size_t i = 0; i + 1 < chanceBorders.size(); ++i)
        if (float from = chanceBorders[i], to = chanceBorders[i + 1]; from <= roll && roll < to)
            return Engine::Round((float(i + 1) + (roll - from) / (to - from)) * 10);
    return chanceBorders.empty() ? Default : Most;
}

}
