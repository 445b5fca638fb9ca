#pragma once

#include "rules/garden/CardInfo.h"

#include <span>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Data
{
class ItemModifier;
}

namespace ThornwakeIsland::Gardens
{
enum class GardenRewardType;
enum class GardenRewardRarity;
}

namespace ThornwakeIsland::WinterGardens
{
enum class GardenRewardType;
}

// The cards that gardens and packs are paid out as: birds and essence. What a card holds is in the game as soon as it is
// opened; src/garden/cards/ shows it afterwards.
namespace ThornwakeIsland::Logic::GardenHelper
{

inline constexpr int CARD_PACK_COUNT = 3;

// The odds. Lists are by rarity.
struct RewardSettings
{
    std::vector<float> rarityChances{0.70f, 0.24f, 0.06f};
    std::vector<float> rarityMultipliers{0.4f, 0.8f, 2.0f}; // of how well people fight, for a bird's skills
    std::vector<float> essenceReward{10, 40, 200};
    float essenceChanceInPurchase = 0.4f;
    float essenceChanceInPlay = 0.5f;

    // Over the built-in ones; these alone when the text can't be read.
    static RewardSettings FromJson(std::string_view text);

    template<class Io> void Fields(Io& field)
    {
        field("rarityChances", rarityChances);
        field("rarityMultipliers", rarityMultipliers);
        field("essenceReward", essenceReward);
        field("essenceChanceInPurchase", essenceChanceInPurchase);
        field("essenceChanceInPlay", essenceChanceInPlay);
    }
};

const RewardSettings& Settings();

// --- Chance

Data::RarityType RollRarity();
CardType RollCardType(bool fromPlay);
Data::SkillType RollBirdType();
CardInfo CreateCard(bool fromPlay);
std::vector<CardInfo> CreateCardPack(bool fromPlay);

// --- What a won level pays. Whatever is no bird is essence

CardInfo GetCard(Gardens::GardenRewardType type, Gardens::GardenRewardRarity rarity);
CardInfo GetCard(WinterGardens::GardenRewardType type, Gardens::GardenRewardRarity rarity);

// --- What they hold, made but not given yet

Data::Bird* GenerateBird(Data::SkillType type, Data::RarityType rarity); // null when no bird does such work
Data::ItemModifier* GenerateEssence(Data::RarityType rarity);
int TitleOf(Data::SkillType bird); // the text with its name; 0 when there is none

// --- Opening gives it to the player. Answers the bird, or the essence as an ItemModifier

Engine::Record* OpenCardFromPlay(const CardInfo& card);
Engine::Record* OpenCardFromStore(const CardInfo& card); // but essence is the player's only when the caller gives it

// The same for each card of a pack. Its essence is one purchase; the first card with any tells the sum.
std::vector<Engine::Record*> OpenCardPackFromStore(std::span<const CardInfo> pack);

}
