#include "road/SensiblePlayer.h"

#include "content/records/Assignment.h"
#include "content/records/Equipment.h"
#include "content/records/IconInfo.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/shop/ShopManager.h"
#include "rules/work/Work.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Logic;
using namespace LocationExtension;
using namespace PersonExtension;
using Data::Collection;
using Data::SkillType;

void SensiblePlayer::Begin(int taste)
{
    this->taste = taste;
    drags.clear();
    gemsForHaste = 0;
    Engine::Random::Shared().Seed(uint64_t(taste));
    Reopen({});
}

void SensiblePlayer::PlayDay()
{
    constexpr int Minutes = 10;
    for (int hours : {5, 6, 13})
    {
        LookIn(Minutes);
        Restart(TimeSpan::FromMinutes(hours * 60 - Minutes));
    }
}

void SensiblePlayer::LookIn(double minutes)
{
    hasPearl = false;
    drags.push_back(0);
    for (left = minutes; left > 0; left -= 0.5)
    {
        GiveOrders();
        Hurry();
        Tick(30);
    }
    GiveOrders();
    EXPECT_TRUE(free.empty()) << "somebody has nothing to do: " << Whereabouts();
    Work::SendAll();
}

static void HireOdile()
{
    ShopManager::TryToPay(ShopManager::Get(ShopManager::Get("person_shop_item_oliver")));
}

void SensiblePlayer::Hurry()
{
    while (gemsForHaste > 0)
    {
        Data::Location* cheapest = nullptr;
        int price = gemsForHaste + 1;
        for (const char* group : {"explore", "build"})
            for (auto* place : Collection::GetGroup<Data::Location>(group))
                if (int cost = IsBusyWorking(place) ? ShopManager::CalculateRushCost(place) : price; cost < price)
                    cheapest = place, price = cost;
        if (!cheapest) return;
        gemsForHaste -= price;
        Work::Rush(cheapest);
        Tick(1);
        GiveOrders();
    }
}

// Whoever only makes something may be called away.
static bool IsFree(const Data::Person* person)
{
    return IsAvailable(person) && !IsDead(person) && (!person->Assignment || Is<Data::Labor>(person->Assignment->Location));
}

// Where the least is in store comes first.
static std::vector<Data::Labor*> Workshops()
{
    std::vector<Data::Labor*> workshops = Collection::GetGroup<Data::Labor>("labor");
    std::erase_if(workshops, [](const Data::Labor* workshop) { return LockExtension::IsLocked(workshop) || !HasProduction(workshop); });
    std::ranges::stable_sort(workshops, {}, [](const Data::Labor* workshop) { return workshop->ItemModifier->Item->Amount->Current(); });
    return workshops;
}

void SensiblePlayer::GiveOrders()
{
    if (IsHealing(Who("adam")) && LockExtension::IsSealed(Who("oliver"))) HireOdile();
    free = Collection::GetGroup<Data::Person>("person");
    std::erase_if(free, [](const Data::Person* person) { return !IsFree(person); });

    HandOut();
    if (left <= 0) FillStores();
    for (bool anybody : {false, true})
        for (const Wish& wish : Wishes()) Send(wish, anybody);
    for (const Data::Labor* workshop : Workshops())
        for (Data::Person* person : std::vector(free)) Send(person, workshop);
}

// ---- who does it

static bool Learns(const Data::Person* person, const auto& modifiers)
{
    return std::ranges::any_of(modifiers,
                               [&](const Data::Modifier* modifier)
                               {
                                   auto* skill = As<Data::SkillModifier>(modifier);
                                   return skill && CurrentSkill(person, skill->Type) < MaxSkill(person, skill->Type);
                               });
}

static bool HasUseFor(const Data::Person* person, const Data::Item* item)
{
    if (auto* tool = As<Data::Tool>(item)) return !person->Equipment->Tool && Learns(person, tool->SkillModifiers);
    if (auto* hat = As<Data::Hat>(item)) return person->Equipment->CanEquipHat && Learns(person, hat->SkillModifiers);
    auto* buff = As<Data::Buff>(item);
    return buff && Learns(person, buff->Modifiers);
}

void SensiblePlayer::HandOut()
{
    for (const Data::Forage* spot : Collection::GetGroup<Data::Forage>("forage"))
    {
        if (LockExtension::IsLocked(spot) || NumOfConsumables(spot) == 0) continue;
        auto taker = std::ranges::find_if(free, [&](const Data::Person* person) { return HasUseFor(person, spot->ItemAmount->Item); });
        if (taker != free.end()) Send(*taker, spot);
    }
}

// The highest price of all that is open and fits into the store: they save up for it.
static int Needed(const Data::Item* item)
{
    int most = 0;
    for (const char* group : {"explore", "build"})
        for (const Data::Location* place : Collection::GetGroup<Data::Location>(group))
            if (!LockExtension::IsLocked(place) && place->Generated.IsEmpty() && !place->Amount->Unlimited)
                for (const Data::ItemAmount* line : place->Cost)
                    if (int price = ItemExtension::Missing(line); line->Item == item && !ItemExtension::IsOverCap(item, price))
                        most = std::max(most, price);
    return most;
}

void SensiblePlayer::FillStores()
{
    auto isMissedElsewhere = [](const Data::Person* person)
    { return std::max(CurrentSkill(person, SkillType::Explore), CurrentSkill(person, SkillType::Build)); };
    std::ranges::stable_sort(free, {}, isMissedElsewhere);
    for (const Data::Labor* workshop : Workshops())
        if (const Data::Item* item = workshop->ItemModifier->Item; ItemExtension::Available(item) < Needed(item))
            for (Data::Person* person : std::vector(free))
                if (Send(person, workshop)) break;
}

static SkillType SkillFor(const Data::Location* place)
{
    return Is<Data::Explore>(place) ? SkillType::Explore : Is<Data::Build>(place) ? SkillType::Build : SkillType::Forage;
}

static SkillType TalentOf(const Data::Person* person)
{
    return std::ranges::max({SkillType::Explore, SkillType::Forage, SkillType::Build}, {},
                            [&](SkillType skill) { return MaxSkill(person, skill); });
}

void SensiblePlayer::Send(const Wish& wish, bool anybody)
{
    constexpr int Searchers = 2;
    Data::Location* place = wish.Place;
    if (ErrandAt(place) != wish.What) return; // something dearer took what it costs
    for (Data::Person* person : std::vector(free))
    {
        if (place->Amount->Unlimited && place->Assignment && place->Assignment->People.Count() >= Searchers) return;
        bool isGoodAtIt = wish.What != Errand::SearchAgain && TalentOf(person) == SkillFor(place);
        if (anybody || isGoodAtIt) Send(person, place);
    }
    if (wish.What == Errand::MakePearl && place->Assignment) hasPearl = true;
}

bool SensiblePlayer::Send(Data::Person* person, const Data::Location* place)
{
    const Data::Location* before = person->Assignment ? person->Assignment->Location : nullptr;
    if (before != place)
    {
        if (!Storytellers::Send(person, place->Id.View())) return false;
        if (!Is<Data::Labor>(before) || !Is<Data::Labor>(place)) ++drags.back();
    }
    std::erase(free, person);
    return true;
}

// ---- what there is to do

std::vector<SensiblePlayer::Wish> SensiblePlayer::Wishes() const
{
    std::vector<Wish> wishes;
    for (const char* group : {"explore", "forage", "build"})
        for (auto* place : Collection::GetGroup<Data::Location>(group))
            if (Errand errand = ErrandAt(place); errand != Errand::None) wishes.push_back({errand, Liking(place), place});
    std::ranges::stable_sort(wishes, std::ranges::greater(), [](const Wish& wish) { return std::pair(wish.What, wish.Liking); });
    return wishes;
}

static bool HasRoomFor(const Data::ItemAmount* find)
{
    return !ItemExtension::IsOverCap(find->Item, ItemExtension::Available(find->Item) + int(find->Current()));
}

static bool CanSpare(const Data::ItemAmount* price)
{
    return ItemExtension::Available(price->Item) - ItemExtension::Missing(price) >= Needed(price->Item);
}

// Whether one is left there, and a building waits for it.
static bool IsMissed(const Data::ItemAmount* find)
{
    if (BaseExtension::IsEmpty(find)) return false;
    for (const Data::Build* building : Collection::GetGroup<Data::Build>("build"))
        if (!LockExtension::IsLocked(building))
            for (const Data::ItemAmount* part : building->Parts)
                if (part->Item == find->Item && ItemExtension::Missing(part) > ItemExtension::Available(part->Item)) return true;
    return false;
}

SensiblePlayer::Errand SensiblePlayer::ErrandAt(Data::Location* place) const
{
    if (LockExtension::IsLocked(place) || IsBusyWorking(place) || BaseExtension::IsFull(place->Amount)) return Errand::None;
    if (place->Id == "forage_adams_medicine") return Errand::Gather; // the sooner the better
    if (!IsTimeFor(place) || (!IsPayed(place) && !CanPay(place))) return Errand::None;
    bool isCheap = IsPayed(place) || std::ranges::all_of(place->Cost, CanSpare);

    if (auto* spot = As<Data::Forage>(place)) return !HasConsumables(spot) && HasRoomFor(spot->ItemAmount) ? Errand::Gather : Errand::None;
    if (place->Generated == "pearl") return isCheap && (!hasPearl || IsPayed(place)) ? Errand::MakePearl : Errand::None;
    if (!place->Generated.IsEmpty()) return Errand::None; // medicine, which they do without
    auto* site = As<Data::Explore>(place);
    if (!IsSearch(site)) return Errand::BuildOrExplore;
    if (std::ranges::any_of(site->Search->Parts, IsMissed)) return Errand::FindPart;
    return isCheap ? Errand::SearchAgain : Errand::None;
}

bool SensiblePlayer::IsTimeFor(const Data::Location* place) const
{
    double minutes = DurationExtension::ProjectedDuration(place).TotalMinutes();
    return left > 0 ? minutes <= left : minutes > 10;
}

// The shorter the better; the rest is taste, which goes by looks.
float SensiblePlayer::Liking(const Data::Location* place) const
{
    Engine::Random chance(std::hash<std::string>()(place->IconInfo->IconId.Value() + std::to_string(taste)));
    return chance.Range(0.f, 5.f) - float(DurationExtension::Duration(place).TotalHours());
}

}
