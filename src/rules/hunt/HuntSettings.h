#pragma once

#include "engine/core/values/DateTime.h"
#include "rules/fight/EnemySettings.h"
#include "rules/stories/StoryReward.h"

#include <limits>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Logic
{

// Somebody who may be met in a hunt, from one level of it to another.
struct EnemySpawn
{
    int MinLevel = 0, MaxLevel = std::numeric_limits<int>::max();
    std::string Id; // of the person
    int Uid = 0;    // counts how often they were found
    int Cid = 0;    // their place in the book
    int Version = 0;
    int Chance = 0; // weight when one is drawn

    template<class Io> void Fields(Io& field)
    {
        field("MinLevel", MinLevel);
        field("MaxLevel", MaxLevel);
        field("Id", Id);
        field("Uid", Uid);
        field("Cid", Cid);
        field("Version", Version);
        field("Chance", Chance);
    }
};

// What can be tuned about hunts from outside: how long they last, who is met, how strong they are, and what they give.
struct HuntSettings
{
    static constexpr int Tiers = 3, MostUid = 999;

    // Energy and fight skill rise in a line with the level; how steeply is partly a matter of luck.
    float hZero = 100, hSFactor = 1.5f, hSteep = 40, hRoll = 2;
    float fZero = 15, fSFactor = 0.01f, fSteep = 9, fRoll = 0.9f;
    float rushCost = 50; // gems for not waiting
    int _huntDuration = 21600, _huntCooldown = 10800;
    int ScalingLevelCap = 100;
    std::vector<float> chanceBorders{0, 3, 7, 10, 27, 44, 70, 80, 90}; // each is 10 percent more
    std::vector<float> tierCoef{1, 1.5f, 2};
    std::vector<StoryReward> Reward;          // of each tier
    std::vector<EnemySettings> PremadeFights; // instead of what chance would make
    std::vector<EnemySpawn> Enemies, EnemiesAddonOne, EnemiesAddonTwo, EnemiesAddonThree, EnemiesAddonFour;

    HuntSettings(); // the built-in ones

    // The built-in ones with what the text has in their place. None when it can't be read.
    static std::optional<HuntSettings> FromJson(std::string_view text);

    Engine::TimeSpan HuntDuration() const { return Engine::TimeSpan::FromSeconds(_huntDuration); }
    Engine::TimeSpan HuntCooldown() const { return Engine::TimeSpan::FromSeconds(_huntCooldown); }

    // Whom the island knows, in the order of the book.
    const std::vector<EnemySpawn>& AllEnemies() const;
    const EnemySpawn* RandomEnemy(int level) const; // null: nobody lives here

    EnemySettings Create(int tier, int level) const;
    float CalculateEnergy(int tier, int level, float roll) const;
    float CalculateFightSkill(int tier, int level, float roll) const;
    float CalculateChance(float roll) const;

    template<class Io> void Fields(Io& field);

private:
    float TierFactor(int tier) const;

    mutable std::vector<EnemySpawn> allEnemies; // made when there is a game to look into
};

template<class Io> void HuntSettings::Fields(Io& field)
{
    field("hZero", hZero);
    field("hSFactor", hSFactor);
    field("hSteep", hSteep);
    field("hRoll", hRoll);
    field("fZero", fZero);
    field("fSFactor", fSFactor);
    field("fSteep", fSteep);
    field("fRoll", fRoll);
    field("rushCost", rushCost);
    field("_huntDuration", _huntDuration);
    field("_huntCooldown", _huntCooldown);
    field("ScalingLevelCap", ScalingLevelCap);
    field("chanceBorders", chanceBorders);
    field("tierCoef", tierCoef);
    field("Reward", Reward);
    field("PremadeFights", PremadeFights);
    field("Enemies", Enemies);
    field("EnemiesAddonOne", EnemiesAddonOne);
    field("EnemiesAddonTwo", EnemiesAddonTwo);
    field("EnemiesAddonThree", EnemiesAddonThree);
    field("EnemiesAddonFour", EnemiesAddonFour);
}

}
