/*
 * Turns a row of a prize table into something the player gets. A prize goes from Draw to Specify,
 * which fills in Id and amount by its type, then to Describe for the text and to Give for the
 * goods; these two look up the item by the Id that was set before. What Specify leaves alone, such
 * as a part, needs its Id from the caller.
 */
#include "rules/stories/Prizes.h"

#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/core/Whole.h"
#include "rules/Show.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/shop/Delivery.h"
#include "rules/shop/ShopManager.h"
#include "rules/stories/StoryTemplate.h"

namespace ThornwakeIsland::Prizes
{

using Data::Collection;
using enum StoryRewardType;

std::vector<const char*> PartsInUse(std::span<const char* const> buildings, std::span<const char* const> parts)
{
    std::vector<const char*> inUse;
    // The two lists belong together by index, so parts must be at least as long as buildings. A
    // building that isn't found adds nothing.
    for (size_t i = 0; i < buildings.size(); ++i)
    {
        const auto* building = Collection::GetObject<Data::Build>(buildings[i]);
        if (building && !Logic::BaseExtension::IsFull(building->Amount)) inUse.push_back(parts[i]);
    }
    return inUse;
}

StoryRewardItem Draw(const std::vector<StoryRewardItem>& table)
{
    // Weight zero keeps essence from being drawn while the world doesn't use it.
    auto chance = [](const StoryRewardItem& prize) { return prize.Type == Essence && !Collection::World()->UseEssence ? 0 : prize.Chance; };
    const StoryRewardItem* drawn = Engine::Random::Shared().OneBy(table, chance);
    return drawn ? *drawn : StoryRewardItem{.Type = Resource, .Chance = 100, .Amount = 10};
}

void Specify(StoryRewardItem& prize)
{
    switch (prize.Type)
    {
    case Resource:
        if (const Data::Resource* resource = Logic::BuffHelper::GetRandomResource(); resource && resource->Amount)
        {
            prize.Id = resource->Id;
            // Replaces the amount from the table by its result, so Specify must run only once for
            // a prize.
            prize.Amount = Engine::ToWhole(ShopManager::PartOfStore(resource, prize.Amount));
        }
        break;
    case Essence: prize.Id = ResourceId::ESSENCE; break;
    case Gem: prize.Id = ResourceId::GEM; break;
    case Potion: prize.Id = "consumables_potion_red"; break;
    case Pearl: prize.Id = "consumables_buffbeadorange"; break;
    default: break;
    }
}

std::string Describe(const StoryRewardItem& prize, const std::string& amount)
{
    constexpr int Potions = 154, Pearls = 676;
    const auto* item = Collection::GetObject<Data::Item>(prize.Id.View());
    std::string title = StoryTemplate::QuoteTitle(item ? item->DescriptionInfo : nullptr);
    // Names are quoted as marks, so an amount of 5 potions becomes "5x {i18n:154}", which
    // StoryTemplate turns into words when the text is read.
    switch (prize.Type)
    {
    case Potion: return amount + "x " + StoryTemplate::Quote(Potions);
    case Pearl: return amount + "x " + StoryTemplate::Quote(Pearls);
    case Part: return amount + "x " + title;
    default: return "+" + amount + " " + title;
    }
}

void Give(const StoryRewardItem& prize, std::string_view giver)
{
    // Potions and pearls are generated by number, whatever Id says.
    if (prize.Type == Potion) return Logic::BuffHelper::GeneratePotions(prize.Amount);
    if (prize.Type == Pearl) return Logic::BuffHelper::GeneratePearls(prize.Amount);
    auto* item = Collection::GetObject<Data::Item>(prize.Id.View());
    if (auto* resource = As<Data::Resource>(item))
    {
        Delivery comes(resource, prize.Amount);
        comes.Give(Logic::ResourceChangeType::Gain, giver);
        if (comes.Gems > 0) Show::NoRoom(comes);
    }
    else if (item)
        Logic::ItemExtension::Change(item, {.Current = float(prize.Amount)}, Logic::ResourceChangeType::Gain, giver, item->Id.View());
}

}
