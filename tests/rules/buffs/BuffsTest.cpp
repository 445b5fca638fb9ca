#include "rules/buffs/BuffHelper.h"

#include "content/language/Localization.h"
#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/records/places/Build.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/managers/BuildManager.h"
#include "rules/wants/WantManager.h"
#include "support/Island.h"

#include <pugixml.hpp>

namespace ThornwakeIsland
{

using Data::Collection;
using namespace Logic;
using BuffHelper::HealType;

// Two castaways with 85 energy on average, the better of whom builds up to 37; a mill for wood was opened, a gem mine, too.
class Buffs : public Island
{
protected:
    void Start(
        const char* people =
            "<person id='adam'><energy max='70'/><skill type='build' max='37'/></person><person id='eve'><energy max='100'/></person>")
    {
        Island::Start(Compile(R"(
            <resource id='resource_food'><amount max='1000'/></resource><resource id='resource_wood'><amount max='300'/></resource>
            <resource id='resource_gem'/><resource id='resource_rope'/>
            <labor id='mill'><itemModifier id='resource_wood'/></labor><labor id='mine'><itemModifier id='resource_gem'/></labor>
            <labor id='ropewalk'><itemModifier id='resource_rope'/></labor>
            <init><unlock><one id='mill'/><one id='mine'/><all id='person'/></unlock></init>)" +
                              std::string(people)));
    }

    // The newest object of a group.
    template<class T> static T* Newest(const char* group) { return Collection::GetGroup<T>(group).back(); }
};

TEST_F(Buffs, ArePutOutByTheirBuilding)
{
    Start();
    BuffHelper::GeneratePearlBuilding(20);
    auto* build = Newest<Data::Build>("build");
    auto* spot = Newest<Data::Forage>("forage");
    EXPECT_EQ(build->Amount->Max, 19) << "half of the best skill";
    EXPECT_EQ(build->Cost[0]->Item->Id, "resource_wood");
    EXPECT_EQ(build->Cost[0]->Max, 160) << "20 ^ 4 * 0.0011 * 0.9, to the next ten";
    EXPECT_FALSE(build->Lock->State);
    EXPECT_TRUE(spot->Lock->State);

    WantManager::TriggerWants(build, build);
    EXPECT_TRUE(spot->Lock->State) << "not built yet";
    ItemExtension::ChangeToFull(build->Amount);
    WantManager::TriggerWants(build, build);
    EXPECT_FALSE(spot->Lock->State);
    EXPECT_EQ(As<Data::Buff>(spot->ItemAmount->Item)->Modifiers.Count(), 1);
}

TEST_F(Buffs, ChooseAProductWhereContentLeavesItOpen)
{
    Start();
    pugi::xml_document place = Data::Factory::CreateXmlDocument("<labor><itemModifier id='resource_random'/></labor>");
    const auto* labor = As<Data::Labor>(Data::Factory::Create(place.first_child()));
    ASSERT_TRUE(labor->ItemModifier->Item);
    EXPECT_EQ(labor->ItemModifier->Item->Id, "resource_wood") << "the only product that is no gem";
}

TEST_F(Buffs, HealByTheCastawaysStrength)
{
    Start();
    EXPECT_EQ(BuffHelper::GetHealEffect(HealType::Pill).Current, 30);
    EXPECT_EQ(BuffHelper::GetHealEffect(HealType::Medicine).Current, 60);
    EXPECT_EQ(BuffHelper::GetHealEffect(HealType::Potion).Current, 70);
    Start("<person id='adam'><energy max='100'/></person>");
    EXPECT_EQ(BuffHelper::GetHealEffect(HealType::Pill).Current, 30) << "not ten more for a digit behind the point";

    BuffHelper::GeneratePotionBuilding(HealType::PotionFive);
    auto* build = Newest<Data::Build>("build");
    EXPECT_EQ(build->Cost[0]->Max, 300) << "never more than can be stored";
    ItemExtension::ChangeToFull(build->Amount);
    WantManager::TriggerWants(build, build);
    EXPECT_EQ(Collection::GetGroup("forage")->Count(), 5);
    BuffHelper::GenerateBuyerPackPotion(25, 1);
    EXPECT_EQ(As<Data::Buff>(Newest<Data::Forage>("forage")->ItemAmount->Item)->Modifiers[0]->Current, 25);
}

TEST_F(Buffs, AreDescribedInThePlayersLanguage)
{
    Start();
    BuildManager manager;
    Engine::Random::Shared().Feed({0});
    BuffHelper::GeneratePearl(Data::SkillType::Build);
    Data::DescriptionInfo* words = Newest<Data::Forage>("forage")->DescriptionInfo;
    EXPECT_EQ(words->Description, "Building skill + 1");
    words->TitleId = 0; // as in older games
    Localization::SetLanguage("de");
    EXPECT_EQ(words->Title, "Bauperle");
    EXPECT_EQ(words->Description, "Bauen + 1");
    Localization::SetLanguage("en");
}

TEST_F(Buffs, AreNotOfferedToNobody)
{
    Start("");
    BuffHelper::GeneratePearlBuilding(1);
    BuffHelper::GeneratePotionBuilding(HealType::Potion);
    EXPECT_EQ(Collection::GetGroup("build"), nullptr);
    EXPECT_EQ(BuffHelper::AverageHP(), 0);
}

}
