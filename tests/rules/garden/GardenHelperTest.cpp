#include "rules/garden/GardenHelper.h"

#include "content/records/Modifier.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Data::RarityType;
using Data::SkillType;
using Logic::CardInfo;
using Logic::CardType;
using namespace Logic::GardenHelper;

class GardenCards : public Island
{
protected:
    void Start(int strength = 10)
    {
        Island::Start(Compile("<resource id='resource_essence'><amount max='1000'/></resource><person id='adam'><vanilla/><energy max='" +
                              std::to_string(strength) + "'/><skill type='fight' max='" + std::to_string(strength) +
                              "'/></person><init><unlock><one id='adam'/></unlock></init>"));
    }

    static float Essence() { return Collection::GetObject<Data::Item>("resource_essence")->Amount->Current(); }
};

TEST_F(GardenCards, AreDrawnByTheirOdds)
{
    Start();
    struct Draw
    {
        float Rarity, Type, Bird;
        CardInfo Card;
    };
    const Draw draws[] = {
        {0.70f, 0.39f, 0, {RarityType::Common, CardType::Essence, SkillType::Explore}},
        {0.71f, 0.40f, 0.3f, {RarityType::Rare, CardType::Bird, SkillType::Build}},
        {0.93f, 0.9f, 0.6f, {RarityType::Rare, CardType::Bird, SkillType::Forage}},
        {1, 1, 0.9f, {RarityType::Epic, CardType::Bird, SkillType::Fight}},
    };
    for (const Draw& draw : draws)
    {
        Engine::Random::Shared().Feed({draw.Rarity, draw.Type, draw.Bird});
        CardInfo card = CreateCard(false);
        EXPECT_EQ(card, draw.Card) << draw.Rarity << ": " << card.ToString();
    }
}

TEST(GardenOdds, KeepWhatATextDoesNotName)
{
    const RewardSettings odds = RewardSettings::FromJson(R"({"rarityChances": [0.5, 0.3, 0.2], "essenceChanceInPlay": 0.1})");
    EXPECT_EQ(odds.rarityChances, (std::vector{0.5f, 0.3f, 0.2f}));
    EXPECT_EQ(odds.essenceChanceInPlay, 0.1f);
    EXPECT_EQ(odds.essenceReward, (std::vector{10.f, 40.f, 200.f}));
    EXPECT_EQ(RewardSettings::FromJson(R"({"rarityChances": [1)").rarityChances, (std::vector{0.70f, 0.24f, 0.06f}));
}

TEST_F(GardenCards, HoldBirdsAsStrongAsTheCastaways)
{
    Start();
    Data::Bird* pigeon = GenerateBird(SkillType::Explore, RarityType::Rare);
    EXPECT_EQ(pigeon->Energy->Max, 5);
    EXPECT_FALSE(Logic::LockExtension::IsLocked(pigeon) || Logic::LockExtension::IsSealed(pigeon));
    for (const Data::Skill* skill : pigeon->Skills)
    {
        EXPECT_EQ(skill->Max, 8);
        EXPECT_EQ(skill->RawCurrent, skill->Type == SkillType::Explore ? 8 : 1);
    }
    EXPECT_EQ(GenerateBird(SkillType::Fight, RarityType::Common)->Energy->Max, 8);
    EXPECT_EQ(GenerateBird(SkillType::Fight, RarityType::Epic)->Energy->Max, 14);
    EXPECT_EQ(GenerateBird(SkillType::Consume, RarityType::Rare), nullptr);

    Start(100);
    EXPECT_EQ(GenerateBird(SkillType::Fight, RarityType::Epic)->Skills[0]->Max, 200);
}

TEST_F(GardenCards, AreInTheGameWhenTheyAreOpened)
{
    Start();
    const CardInfo rare{RarityType::Rare, CardType::Essence}, common{RarityType::Common, CardType::Essence};
    const CardInfo kiwi{RarityType::Common, CardType::Bird, SkillType::Forage};
    int changes = 0;
    Engine::Trackable listener;
    Logic::ItemExtension::OnChange.Add(&listener, [&](const Logic::StockChange&) { ++changes; });

    std::vector<Engine::Record*> opened = OpenCardPackFromStore(std::vector{kiwi, common, rare});
    EXPECT_EQ(Essence(), 50);
    EXPECT_EQ(changes, 1) << "one purchase";
    EXPECT_EQ(As<Data::ItemModifier>(opened[1])->Current, 50);
    EXPECT_EQ(Collection::GetObject(As<Data::Bird>(opened[0])->Id), opened[0]);

    OpenCardFromPlay(rare);
    EXPECT_EQ(Essence(), 90);
    Logic::ItemExtension::OnChange.RemoveAll(&listener);

    Play("<generate type='bird' skill='explore' rarity='epic'/>");
    EXPECT_EQ(Collection::GetGroup<Data::Bird>("person").back()->Rarity, RarityType::Epic);
    size_t birds = Collection::GetGroup<Data::Bird>("person").size();
    for (const char* rest : {"type='fish' skill='explore' rarity='rare'", "skill='explore' rarity='rare'", "type='bird' rarity='rare'"})
        Play("<generate " + std::string(rest) + "/>");
    EXPECT_EQ(Collection::GetGroup<Data::Bird>("person").size(), birds);
}

TEST_F(GardenCards, ArePaidForLevels)
{
    // By the numbers that the gardens save: a cock, what opens a feature, and nothing at all in winter.
    auto summer = [](int type, int rarity) { return GetCard(Gardens::GardenRewardType(type), Gardens::GardenRewardRarity(rarity)); };
    auto winter = [](int type) { return GetCard(WinterGardens::GardenRewardType(type), Gardens::GardenRewardRarity(0)); };
    EXPECT_EQ(summer(1, 2), (CardInfo{RarityType::Epic, CardType::Bird, SkillType::Fight}));
    EXPECT_EQ(summer(5, 1), (CardInfo{RarityType::Rare, CardType::Essence}));
    EXPECT_EQ(winter(4), (CardInfo{RarityType::Common, CardType::Bird, SkillType::Build}));
    EXPECT_EQ(winter(0), (CardInfo{RarityType::Common, CardType::Essence}));
}

}
