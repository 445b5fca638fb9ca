#pragma once

#include "content/records/Amount.h"
#include "content/records/Modifier.h"

#include <functional>
#include <optional>
#include <vector>

namespace ThornwakeIsland::Data
{
class Base;
class Buff;
class Build;
class Resource;
}

// Makes content while the game is played: pearls, which raise one skill of whoever takes them, potions, which heal, the spots
// where they lie and the buildings that make them. Prices and strengths follow what the player has reached.
namespace ThornwakeIsland::Logic::BuffHelper
{

// What heals. The objects that are made for one kind carry its name in their ids.
enum class HealType
{
    Pill,
    Medicine,
    Potion,
    PotionThree, // three potions
    PotionFive
};

// What an object was made for: to heal, or as a pearl with its building and its spot. None and no of all others.
std::optional<HealType> HealTypeOf(const Data::Base& object);
bool IsPearl(const Data::Base& object);
void DescribePearls(); // in the player's language

constexpr int MAX_LEVEL = 100; // the highest level that pearls reach

// Offer a building that the player can pay and build. When it is done, its want puts out what it makes. Nothing is offered
// while there is nobody who could build it.
void GeneratePearlBuilding(int level); // up to MAX_LEVEL
void GeneratePotionBuilding(HealType type);

// Put out things to take at once. A pearl raises a skill of chance.
void GeneratePearl(Data::SkillType type);
bool HasPearl(Data::SkillType type);
void GeneratePearls(int num = 1);
void GeneratePotions(int num = 1);
void GenerateHeal(HealType type);
void GenerateBuyerPackPotion(int value, int amount); // potions that heal exactly so much
constexpr int MostInAGift = 1000;                    // a gift brings no more pearls or potions than this, as each of them is saved

// No price is higher than what can be stored of what it takes, or nobody could ever pay it.
void KeepPayable(Data::Build* build);

// Every building needs its want again when a game is installed: wants are content and aren't saved.
void RegisterWant(Data::Build* build);

// A potion building that isn't part of the game yet.
Data::Build* CreateHealBuild(HealType type);

// Lets every potion building cost something else that nobody has paid for yet. Answers them.
std::vector<Data::Build*> DrawNewPrices();
std::vector<Data::Build*> UnpaidHealBuilds();
Data::EnergyModifier GetHealEffect(HealType type);

// Something that the island's labour produces, by chance; food when it produces nothing. Never gems or essence.
Data::Resource* GetRandomResource();

// The same for a gift, which is so many units of each: only what has room for all of them. Null when nothing has.
Data::Resource* GetResourceWithRoom(const std::function<float(const Data::Resource*)>& units);

// Averages over all castaways who are on the island, without birds and mechs; 0 when there is nobody.
float AverageHP(); // energy
float SkillCap();  // the highest building skill of anybody

float ResourceCap(); // how much food can be stored

}
