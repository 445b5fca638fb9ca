#include "content/records/Assignment.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/Duration.h"
#include "content/records/Equipment.h"
#include "content/records/IconInfo.h"
#include "content/records/LookInfo.h"
#include "content/records/Modifier.h"
#include "content/records/game/CookBook.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/GameData.h"
#include "content/records/game/GardenData.h"
#include "content/records/game/LiveEvent.h"
#include "content/records/game/LocalizationData.h"
#include "content/records/game/Settings.h"
#include "content/records/game/Tutorial.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Bird.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Build.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Consume.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/places/Map.h"
#include "content/records/places/Rehab.h"
#include "content/records/recipes/ShopItem.h"
#include "content/records/recipes/Story.h"
#include "content/records/recipes/Want.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland::Data
{

struct Relative
{
    Engine::RecordClass Class;
    bool IsBase;
};

static void ExpectRelatives(const Engine::Record* record, std::initializer_list<Relative> relatives)
{
    for (const Relative& other : relatives)
    {
        bool isBase = record->ClassNumber() >= other.Class.First && record->ClassNumber() <= other.Class.Last;
        EXPECT_EQ(isBase, other.IsBase) << ClassName(*record) << " and " << ClassLines[other.Class.First].Name;
    }
}

template<class T, class... All> void ExpectRelativesOf()
{
    ExpectRelatives(New<T>(), {{All::Class, std::is_base_of_v<All, T>}...});
}

template<class... All> void ExpectTheTreeToHoldAll()
{
    (ExpectRelativesOf<All, All...>(), ...);
    EXPECT_EQ(sizeof...(All) + 1, ClassLines.size()) << "a class of the tree is missing here";
}

TEST(RecordClasses, AnswerLikeTheCompiler)
{
    Engine::RecordScope scope;
    ExpectTheTreeToHoldAll<Base, Location, Explore, FriendExplore, HuntExplore, PirateExplore, Forage, Build, Consume, Labor, Rehab, Search,
                           Discover, Item, Resource, Part, Food, Buff, Hat, Tool, Key, Person, Bird, Mech, Recipe, Want, Story, ShopItem,
                           Slot, MapSlot, CampSlot, Map, Camp, Amount, Health, Energy, ItemAmount, Skill, Modifier, DurationModifier,
                           ItemModifier, ItemAmountModifier, EnergyModifier, HealthModifier, SkillModifier, CostModifier, Lock, Tier,
                           DescriptionInfo, IconInfo, LookInfo, Duration, Equipment, Assignment, Tutorial, RehabEffect, PercentReduction,
                           TimedEffect, LaborTracking, GameData, World, Settings, LiveEvent, GardenData, CookBook, CookBookVersion,
                           VersionOverride, LocalizationData>();
}

}
