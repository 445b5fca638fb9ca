#pragma once

#include "rules/garden/GardenState.h"

#include <deque>

namespace ThornwakeIsland::Gardens
{

struct GardenReward
{
    GardenRewardType type = GardenRewardType::ESSENCE;
    GardenRewardRarity rarity = GardenRewardRarity::COMMON;
    std::string unlockId; // "C_U2", as the table writes them: rarity and kind
    int amount = 1;

    std::string ToString() const;
};

struct GardenProduceConfig
{
    GardenProduceType type = GardenProduceType::NONE;
    Engine::Sprite* icon = nullptr;
    Engine::Sprite* iconMini = nullptr;
    std::string levelText; // when there is no text
    int levelI18n = -1;

    const std::string& LevelText() const;
};

struct GardenRewardConfig
{
    GardenRewardType type = GardenRewardType::ESSENCE;
    GardenRewardRarity rarity = GardenRewardRarity::COMMON;
    std::string unlockId; // winter
    Engine::Sprite* icon = nullptr;
    Engine::Sprite* iconHeader = nullptr;
    std::string levelText, levelTextSub; // when there are no texts
    int levelI18n = -1, levelSubI18n = -1;

    const std::string& LevelText() const;
    const std::string& LevelTextSub() const;
    std::string ToString() const;
};

struct GardenFeatureUnlock
{
    GardenFeature feature = GardenFeature::STORAGE;
    int unlockLevel = 0; // opens after that level
};

// What grows in the gardens of a season, on what, and what it needs: a table of the content, read anew whenever a garden is opened.
class Growth
{
public:
    Growth() = default;
    Growth(const Growth&) = delete; // its records point at each other

    // Once. Lines that can't be read are logged and left out.
    void ReadGrowth(Season season, std::string_view table);
    void ReadGrowth(Season season); // the table of the content

    Season season = Season::Summer;

    std::deque<GardenState> states;
    std::vector<GardenAddition> additions;
    std::deque<GardenChain> chains, specials;
    std::vector<GardenProduceConfig> produce;
    std::vector<GardenRewardConfig> rewards;
    std::vector<GardenFeatureUnlock> features;

    // Where a state has no step of its own. None keeps the state, and is known by its address.
    GardenStateTransition transitionShovel, transitionVermin; // summer
    GardenStateTransition transitionReset;                    // winter
    GardenStateTransition transitionNone;

    bool IsWinter() const { return season == Season::Winter; }
    std::string_view Ground() const { return IsWinter() ? GardenStateIds::ICE : GardenStateIds::EARTH; }

    // Null when there is none. A missing state or addition is logged.
    const GardenState* GetState(std::string_view id) const;
    const GardenAddition* GetAddition(GardenAdditionType type) const;
    const GardenProduceConfig* GetProduce(GardenProduceType type) const;
    const GardenChain* GetChain(GardenAdditionType type) const;
    const GardenStateTransition* GetSpecialTransition(GardenAdditionType type) const;
    const GardenRewardConfig* GetRewardConfig(const GardenReward& reward) const;
    int GetUnlockLevel(GardenFeature feature) const; // -1 when it never opens

    // What each piece of a harvest is worth.
    void SetRewardPoints(GardenProduceType type, int points);
};

}
