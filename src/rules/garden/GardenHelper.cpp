#include "rules/garden/GardenHelper.h"

#include "content/reading/EnumNames.h"
#include "content/reading/Json.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/Equipment.h"
#include "content/records/IconInfo.h"
#include "content/records/Modifier.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/App.h"
#include "rules/Show.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/people/PeopleHelper.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland::Logic
{

using Data::Collection;
using Data::RarityType;
using Data::SkillType;
using Engine::Random;

std::string CardInfo::ToString() const
{
    return fmt::format("[BoosterCard] -  BoosterType: {}, RarityType: {}, BirdType: {}", cardType == CardType::Bird ? "Bird" : "Essence",
                       Data::NameOf(rarityType), Data::NameOf(birdType));
}

namespace GardenHelper
{

namespace
{

constexpr float WEAKEST = 10; // what birds are measured by while nobody is there

struct BirdKind
{
    SkillType Skill;
    int Title;
    const char* Icon;
};
constexpr BirdKind Birds[] = {
    {SkillType::Explore, 389, "bird_pigeon"},
    {SkillType::Build, 392, "bird_woodp"},
    {SkillType::Forage, 390, "bird_kiwi"},
    {SkillType::Fight, 391, "bird_cock"},
};
constexpr int BirdDescription = 435;

Data::DescriptionInfo* Describe(const BirdKind& kind)
{
    auto* info = New<Data::DescriptionInfo>();
    info->TitleId = kind.Title;
    info->DescriptionId = BirdDescription;
    info->Localize();
    return info;
}

// Cocks have the energy of a castaway; the others aren't made to be hit.
Data::Energy* EnergyOf(SkillType type, RarityType rarity)
{
    float average = std::max(Data::PeopleHelper::HpAvgMax(), WEAKEST);
    auto* energy = New<Data::Energy>();
    energy->Max = energy->RawCurrent = std::floor(average * 0.5f);
    if (type != SkillType::Fight) return energy;
    switch (rarity)
    {
    case RarityType::Common:
        energy->Max = std::floor(0.8f * average);
        energy->RawCurrent = 0.8f * average;
        break;
    case RarityType::Rare: energy->Max = energy->RawCurrent = std::floor(average); break;
    case RarityType::Epic: energy->Max = energy->RawCurrent = std::floor(1.4f * average); break;
    }
    return energy;
}

Data::Skill* MakeSkill(SkillType type, SkillType own, float top)
{
    auto* skill = New<Data::Skill>();
    skill->Type = type;
    skill->Underflow = true;
    skill->Max = top;
    skill->RawCurrent = type == own ? top : 1;
    return skill;
}

// Both gardens count their birds in this order; the winter garden has nothing before the first.
CardInfo CardOf(int bird, Gardens::GardenRewardRarity rarity)
{
    constexpr SkillType Won[] = {SkillType::Explore, SkillType::Fight, SkillType::Forage, SkillType::Build};
    CardInfo card{.cardType = CardType::Essence};
    if (int(rarity) > 0 && int(rarity) <= int(RarityType::Epic)) card.rarityType = RarityType(rarity);
    if (bird < 0 || bird >= int(std::size(Won))) return card;
    card.cardType = CardType::Bird;
    card.birdType = Won[bird];
    return card;
}

Data::Bird* GiveBird(const CardInfo& card)
{
    Data::Bird* bird = GenerateBird(card.birdType, card.rarityType);
    if (!bird) return nullptr;
    Collection::AddObject(bird);
    Show::Card(bird);
    return bird;
}

void GiveEssence(const Data::ItemModifier& essence, ResourceChangeType type, std::string_view context)
{
    if (essence.Item) ItemExtension::Change(essence.Item, {.Current = essence.Current}, type, context, essence.Item->Id.Value());
}

}

RewardSettings RewardSettings::FromJson(std::string_view text)
{
    RewardSettings settings;
    if (!Data::Json::Read(text).Into(settings)) Engine::Log::Error("The odds of cards can't be read: " + std::string(text));
    return settings;
}

const RewardSettings& Settings()
{
    static const RewardSettings settings;
    return settings;
}

RarityType RollRarity()
{
    constexpr RarityType rarityTypes[] = {RarityType::Common, RarityType::Rare, RarityType::Epic};
    float drawn = Random::Shared().Value(), upper = 0;
    for (size_t place = 0; place < std::size(rarityTypes); ++place)
    {
        upper += Settings().rarityChances[place];
        if (drawn <= upper) return rarityTypes[place];
    }
    return RarityType::Common;
}

CardType RollCardType(bool fromPlay)
{
    float chance = fromPlay ? Settings().essenceChanceInPlay : Settings().essenceChanceInPurchase;
    return Random::Shared().Value() < chance ? CardType::Essence : CardType::Bird;
}

SkillType RollBirdType()
{
    return Random::Shared().OneOf(Birds).Skill;
}

CardInfo CreateCard(bool fromPlay)
{
    return {.rarityType = RollRarity(), .cardType = RollCardType(fromPlay), .birdType = RollBirdType()};
}

std::vector<CardInfo> CreateCardPack(bool fromPlay)
{
    std::vector<CardInfo> pack(CARD_PACK_COUNT);
    for (CardInfo& card : pack) card = CreateCard(fromPlay);
    return pack;
}

CardInfo GetCard(Gardens::GardenRewardType type, Gardens::GardenRewardRarity rarity)
{
    return CardOf(int(type), rarity);
}

CardInfo GetCard(WinterGardens::GardenRewardType type, Gardens::GardenRewardRarity rarity)
{
    return CardOf(int(type) - 1, rarity);
}

Data::Bird* GenerateBird(SkillType type, RarityType rarity)
{
    auto kind = std::ranges::find(Birds, type, &BirdKind::Skill);
    if (kind == std::end(Birds)) return nullptr;

    auto* bird = New<Data::Bird>();
    bird->Id = "bird_" + Engine::App::NewId();
    bird->Group = "person";
    bird->Generated = "bird";
    bird->Type = type;
    bird->Rarity = rarity;
    bird->IsNew = true;
    bird->Lock = New<Data::Lock>();
    LockExtension::Unlock(bird);

    bird->Charge = New<Data::Amount>();
    bird->Charge->Max = bird->Charge->RawCurrent = 1;
    bird->Energy = EnergyOf(type, rarity);
    bird->Equipment = New<Data::Equipment>();
    bird->DescriptionInfo = Describe(*kind);
    bird->IconInfo = New<Data::IconInfo>();
    bird->IconInfo->IconId = bird->IconInfo->GroupIconId = kind->Icon;

    float strength = Data::PeopleHelper::SkillAvgMax(SkillType::Fight);
    if (strength <= 0) strength = WEAKEST;
    float top = std::floor(strength * Settings().rarityMultipliers.at(size_t(rarity)));
    for (SkillType skill : {SkillType::Explore, SkillType::Forage, SkillType::Build, SkillType::Fight})
        bird->Skills.Add(MakeSkill(skill, type, top));
    return bird;
}

int TitleOf(SkillType bird)
{
    auto kind = std::ranges::find(Birds, bird, &BirdKind::Skill);
    return kind == std::end(Birds) ? 0 : kind->Title;
}

Data::ItemModifier* GenerateEssence(RarityType rarity)
{
    auto* essence = New<Data::ItemModifier>();
    essence->Item = Collection::GetObject<Data::Item>(ResourceId::ESSENCE);
    essence->Current = Settings().essenceReward.at(size_t(rarity));
    return essence;
}

Engine::Record* OpenCardFromStore(const CardInfo& card)
{
    if (card.cardType == CardType::Bird) return GiveBird(card);
    return GenerateEssence(card.rarityType);
}

Engine::Record* OpenCardFromPlay(const CardInfo& card)
{
    Engine::Record* opened = OpenCardFromStore(card);
    if (auto* essence = As<Data::ItemModifier>(opened))
        GiveEssence(*essence, ResourceChangeType::Gain, "Essence from PelmarGarden minigame");
    return opened;
}

std::vector<Engine::Record*> OpenCardPackFromStore(std::span<const CardInfo> pack)
{
    std::vector<Engine::Record*> opened;
    Data::ItemModifier* total = nullptr;
    for (const CardInfo& card : pack)
    {
        opened.push_back(OpenCardFromStore(card));
        auto* essence = As<Data::ItemModifier>(opened.back());
        if (essence && total)
            total->Current += essence->Current;
        else if (essence)
            total = essence;
    }
    if (total) GiveEssence(*total, ResourceChangeType::Buy, "Essence from Card Pack Buy View");
    return opened;
}

}

}
