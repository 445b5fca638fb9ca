/*
 * Loads and saves the records of the daily parcel and the gem pack, and works out what a parcel
 * holds. Generate starts from a fixed total value in gems, spends part of it on up to two
 * resources and an extra, and gives the remainder as gems. It only fills in the fields; storing
 * them takes a separate SaveCurrent.
 */
#include "rules/shop/DailyPack.h"

#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "content/store/KeptRecord.h"
#include "engine/core/Random.h"
#include "engine/core/Whole.h"
#include "rules/helpers/LockExtension.h"
#include "rules/shop/ShopManager.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

DailyPackData DailyPackData::LoadCurrent()
{
    DailyPackData kept;
    Data::KeptRecord::Read(Key, kept);
    // A stored size out of range moves to the nearest one, so 7 becomes Big.
    kept.packType = std::clamp<int>(kept.packType, Small, Big);
    return kept;
}

void DailyPackData::SaveCurrent() const
{
    Data::KeptRecord::Write(Key, *this);
}

GemPackData GemPackData::LoadCurrent()
{
    GemPackData kept;
    Data::KeptRecord::Read(Key, kept);
    return kept;
}

void GemPackData::SaveCurrent() const
{
    Data::KeptRecord::Write(Key, *this);
}

// ---- What is in a parcel ----

static std::vector<const Data::Resource*> KnownResources()
{
    std::vector<const Data::Resource*> known;
    for (const char* id : {ResourceId::FOOD, ResourceId::WOOD, ResourceId::ROPE, ResourceId::STONE, ResourceId::METAL, ResourceId::COAL})
    {
        auto* resource = Collection::GetObject<Data::Resource>(id);
        // Food and wood count as known without asking for a lock; the others must be unlocked. A
        // resource that the collection doesn't have is left out.
        bool isBasic = id == ResourceId::FOOD || id == ResourceId::WOOD;
        if (resource && (isBasic || !Logic::LockExtension::IsLocked(resource))) known.push_back(resource);
    }
    return known;
}

// Null once nothing is left. Generate then gives that slot no cost, amount 0 and an empty id.
static const Data::Resource* Take(std::vector<const Data::Resource*>& resources, Random& random)
{
    return resources.empty() ? nullptr : random.TakeOne(resources);
}

static int DrawExtra(Random& random)
{
    const Data::World& world = *Collection::World();
    // Drawn even if the world allows only one kind or none, so the draws that follow don't depend
    // on those switches.
    int drawn = random.Range(DailyPackData::Pearls, DailyPackData::Potions + 1);
    if (world.UsePearls && world.UseHeal) return drawn;
    return world.UsePearls ? DailyPackData::Pearls : world.UseHeal ? DailyPackData::Potions : DailyPackData::Nothing;
}

void DailyPackData::Generate(int day, int size)
{
    constexpr std::array<int, 3> Values = {1900, 6000, 12500}; // in gems, with everything in it
    constexpr int PotionValue = 100, PearlValue = 200;
    Random random(uint64_t(int64_t(day) + 1000 * packType));
    seed = day;
    // Size, extra and the two resources are drawn from one generator in this order. Another order
    // would give other contents for the same day.
    packType = size == AnySize ? random.Range(Small, Big + 1) : size;
    int value = Values[size_t(packType)];
    itemType = DrawExtra(random);

    // Half a store of each resource, but never for more than half of the value.
    std::vector<const Data::Resource*> known = KnownResources();
    std::array<const Data::Resource*, 2> resources = {Take(known, random), Take(known, random)};
    std::array<int64_t, 2> costs{};
    for (size_t i = 0; i < 2; ++i)
        if (resources[i]) costs[i] = ToWhole(std::abs(ShopManager::CalculateCost(resources[i]->Amount->Max / 2, resources[i])));
    int64_t sum = costs[0] + costs[1], half = value / 2;
    // For a Small parcel, 1900, with costs of 900 and 600, only 400 would remain, less than the
    // half of 950. The costs shrink to 950 * 900 / 1500 = 570 and 380. The sum can't be 0 here,
    // since the whole value would then remain and exceed the half.
    if (value - sum <= half)
    {
        for (int64_t& cost : costs) cost = half * cost / sum;
        sum = half;
    }

    // Either extra takes about a quarter of the value: a Medium parcel holds 6000 / 400 = 15
    // potions at 100, or 6000 / 800 = 7 pearls at 200.
    itemAmount = itemType == Potions ? value / 400 : itemType == Pearls ? value / 800 : 0;
    // Resources take at most about half and the extra at most a quarter, so the gems stay
    // positive. In the example above with potions they are 1900 - 950 - 4 * 100 = 550.
    gemAmount = int(value - sum) - itemAmount * (itemType == Potions ? PotionValue : PearlValue);
    // Turns the costs, shrunk or not, back into amounts, so it has to follow the scaling.
    auto bought = [&](size_t i) { return resources[i] ? ShopManager::CalculateGain(float(costs[i]), resources[i]) : 0; };
    resourceOneAmount = bought(0);
    resourceTwoAmount = bought(1);
    resourceOneId = resources[0] ? resources[0]->Id.Value() : "";
    resourceTwoId = resources[1] ? resources[1]->Id.Value() : "";
}

}
