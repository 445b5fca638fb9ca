#include "rules/helpers/LocationExtension.h"

#include "content/records/Assignment.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/fight/Enemy.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/stories/Stories.h"
#include "rules/work/Work.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland::Logic::LocationExtension
{

using Data::Collection;

bool IsOccupied(const Data::Location* location)
{
    return location && location->Assignment;
}

bool IsReadyForWork(const Data::Location* location)
{
    return IsOccupied(location) && location->Assignment->State == Data::AssignmentState::Queue;
}

bool IsBusyWorking(const Data::Location* location)
{
    return IsOccupied(location) && location->Assignment->State == Data::AssignmentState::Working;
}

bool IsDoneWorking(const Data::Location* location)
{
    return IsOccupied(location) && location->Assignment->State == Data::AssignmentState::None;
}

float SkillAtWork(const Data::Location* location, Data::SkillType type)
{
    float skill = 0;
    if (IsOccupied(location))
        for (const Data::Person* person : location->Assignment->People) skill += PersonExtension::CurrentSkill(person, type);
    return skill;
}

bool HasDiscover(const Data::Explore* explore)
{
    return explore && explore->Discover;
}

bool HasSearch(const Data::Explore* explore)
{
    return explore && explore->Search;
}

bool IsDiscover(const Data::Explore* explore)
{
    return HasDiscover(explore) && !LockExtension::IsLocked(explore->Discover);
}

bool IsSearch(const Data::Explore* explore)
{
    return HasSearch(explore) && !LockExtension::IsLocked(explore->Search);
}

bool IsFound(const Data::Explore* explore)
{
    return HasDiscover(explore) && BaseExtension::IsFull(explore->Discover->Amount);
}

bool IsBuilt(std::string_view id)
{
    const auto* build = Data::Collection::GetObject<Data::Build>(id);
    return build && BaseExtension::IsFull(build->Amount);
}

float Known(const Data::Explore* explore)
{
    return HasDiscover(explore) ? BaseExtension::Progress(explore->Discover->Amount) : 0;
}

bool HasAvailableParts(const Data::Search* search)
{
    return search && std::ranges::any_of(search->Parts, [](auto* part) { return !BaseExtension::IsEmpty(part); });
}

bool HasAvailableParts(const Data::Explore* explore)
{
    return HasSearch(explore) && HasAvailableParts(explore->Search);
}

void ChangeFromDiscoverToSearch(Data::Explore* explore)
{
    if (!HasSearch(explore)) return;
    LockExtension::Lock(explore->Discover);
    LockExtension::Unlock(explore->Search);
    explore->Duration = explore->Search->Duration;
    explore->Amount = New<Data::Amount>();
    explore->Amount->Unlimited = true; // a search never is complete
    CreateDynamicCost(explore);
    explore->Cost = explore->Search->Cost;
}

bool HasStories(const Data::Location* location)
{
    return location && !location->Stories.IsEmpty();
}

void AddStory(Data::Location* location, Data::Story* story)
{
    if (location && !location->Stories.Contains(story)) location->Stories.Add(story);
}

void RemoveStory(Data::Location* location, const Data::Story* story)
{
    if (!location || !location->Stories.Remove(const_cast<Data::Story*>(story))) return;
    if (location->Stories.IsEmpty()) location->Stories = nullptr;
}

void RemoveStory(Data::Location* location, std::string_view storyId)
{
    if (!location) return;
    auto found = std::ranges::find_if(location->Stories, [&](auto* story) { return story->Id == storyId; });
    if (found != location->Stories.end()) RemoveStory(location, *found);
}

std::optional<Enemy> GetEnemy(const Data::Explore* explore)
{
    return HasStories(explore) ? Stories::GetEnemy(explore->Stories.First()) : std::nullopt;
}

bool GetGarden(const Data::Explore* explore)
{
    return HasStories(explore) && Stories::GetGarden(explore->Stories.First());
}

bool IsPayed(const Data::Location* location)
{
    auto* build = As<Data::Build>(location);
    return std::ranges::all_of(location->Cost, ItemExtension::IsPayed) &&
           (!build || std::ranges::all_of(build->Parts, ItemExtension::IsPayed));
}

bool CanPay(const Data::Location* location)
{
    if (!std::ranges::all_of(location->Cost, ItemExtension::CanPay)) return false;
    if (IsSearch(As<Data::Explore>(location)) && !Collection::World()->UseParts) return false;
    auto* build = As<Data::Build>(location);
    return !build || std::ranges::all_of(build->Parts, ItemExtension::CanPay);
}

bool Pay(Data::Location* location)
{
    if (!CanPay(location)) return false;
    for (Data::ItemAmount* line : location->Cost) ItemExtension::Pay(line);
    if (auto* build = As<Data::Build>(location))
        for (Data::ItemAmount* part : build->Parts) ItemExtension::Pay(part);
    Show::Stocks();
    return IsPayed(location); // two lines of one item may each be covered, and not both
}

bool ContainsGemCost(const Data::Location* location)
{
    return std::ranges::any_of(location->Cost,
                               [](const Data::ItemAmount* line) { return line->Item && line->Item->Id == ResourceId::GEM; });
}

void CreateDynamicCost(Data::Location* location)
{
    if (auto* explore = As<Data::Explore>(location))
    {
        if (IsDiscover(explore) && !explore->Discover->DynamicCost.IsEmpty())
            explore->Discover->Cost = CalculateCostFromDynamicCost(explore->Discover->DynamicCost);
        else if (IsSearch(explore) && !explore->Search->DynamicCost.IsEmpty())
            explore->Search->Cost = CalculateCostFromDynamicCost(explore->Search->DynamicCost);
    }
    if (Is<Data::Build>(location) && !location->DynamicCost.IsEmpty()) location->Cost = CalculateCostFromDynamicCost(location->DynamicCost);
}

List<Data::ItemAmount*> CalculateCostFromDynamicCost(const List<Data::ItemModifier*>& modifiers)
{
    auto cost = List<Data::ItemAmount*>::Empty();
    for (Data::ItemModifier* modifier : modifiers)
    {
        auto* line = cost.Add(New<Data::ItemAmount>());
        line->Item = modifier->Item;
        line->Max = std::abs(BaseExtension::AddRecalculated(*modifier).Current);
    }
    return cost;
}

bool HasConsumables(const Data::Forage* forage)
{
    const Data::Item* item = forage && forage->ItemAmount ? forage->ItemAmount->Item : nullptr;
    return Is<Data::Buff>(item) || Is<Data::Tool>(item) || Is<Data::Hat>(item) || Is<Data::Key>(item);
}

float NumOfConsumables(const Data::Forage* forage)
{
    return HasConsumables(forage) ? forage->ItemAmount->Current() : 0;
}

bool HasProduction(const Data::Labor* labor)
{
    return labor->Type == Data::LaborType::Resource;
}

// Units an hour.
static float Rate(const Data::Labor* labor, DateTime time)
{
    if (!labor->Assignment) return 0;
    float skills = 0;
    bool isAnybodyThere = false;
    for (Data::Person* person : labor->Assignment->People)
    {
        if (!Work::IsProducing(person, time)) continue;
        isAnybodyThere = true;
        skills += PersonExtension::CurrentSkill(person, Data::SkillType::Forage) * labor->SkillFactor;
    }
    float rate = isAnybodyThere ? skills + labor->BaseFactor : 0;
    return BaseExtension::IsActive(Collection::World()->BottleEffect, time) ? rate * 2 : rate;
}

static Data::ItemModifier Product(const Data::Labor* labor, float amount)
{
    Data::ItemModifier product;
    product.Item = labor->ItemModifier ? labor->ItemModifier->Item : nullptr;
    product.Current = amount;
    return product;
}

std::optional<Data::ItemModifier> Calculate(const Data::Labor* labor, DateTime time)
{
    if (!HasProduction(labor)) return std::nullopt;
    return Product(labor, Rate(labor, time));
}

// The next moment after this one at which the rate may change, or the end.
static DateTime NextChange(const Data::Labor* labor, DateTime time, DateTime end)
{
    DateTime next = end;
    auto consider = [&](DateTime moment)
    {
        if (moment > time) next = std::min(next, moment);
    };
    if (auto* bottle = Collection::World()->BottleEffect)
    {
        consider(bottle->EffectStart);
        consider(bottle->EffectEnd);
    }
    for (Data::Person* person : labor->Assignment->People)
    {
        consider(Work::WorkStart(person));
        consider(Work::WorkEnd(person));
    }
    return next;
}

Data::ItemModifier Production(const Data::Labor* labor, DateTime start, DateTime end)
{
    float made = 0;
    if (HasProduction(labor) && labor->Assignment)
        for (DateTime from = start, to; from < end; from = to)
        {
            to = NextChange(labor, from, end);
            made += Rate(labor, from) * float((to - from).TotalSeconds()) / 3600;
        }
    return Product(labor, made);
}

void Unlock(Data::Location* location)
{
    CreateDynamicCost(location);
    LockExtension::Unlock(location);
}

void Lock(Data::Location* location)
{
    if (!location) return;
    if (Is<Data::Explore>(location) && location->Amount && location->Amount->Unlimited && location->Assignment) Work::Cancel(location);
    LockExtension::Lock(location);
}

}
