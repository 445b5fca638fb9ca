#include "content/reading/Json.h"
#include "content/reading/Numbers.h"
#include "content/records/Amount.h"
#include "content/records/Duration.h"
#include "content/records/Modifier.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/installation/Upgrade.h"
#include "rules/language/Filter.h"
#include "rules/language/Gain.h"
#include "rules/managers/BuildManager.h"
#include "rules/wants/WantManager.h"
#include "rules/wants/Wants.h"
#include "rules/work/Work.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <map>
#include <set>
#include <tuple>

// Puts right what can't be in a saved game by the rules of the present content.
namespace ThornwakeIsland::Data::Upgrade
{

using Logic::BaseExtension::IsFull;
using Logic::LockExtension::IsLocked;
using Logic::LockExtension::IsSealed;
namespace DurationExtension = Logic::DurationExtension;
namespace LocationExtension = Logic::LocationExtension;
namespace Work = Logic::Work;

void FixGarden()
{
    int level = Json::Read(Collection::LoadGardenData("garden"))["levelId"].AsInt();
    if (level < 2) return;
    Collection::World()->UseEssence = true;
    auto* cage = Collection::GetObject<Labor>("bird_cage");
    if (level >= 10 && IsLocked(cage)) LocationExtension::Unlock(cage);
}

// "labor_food" of labor_food_2: only a number at the end makes two workplaces forms of one.
static std::string_view LineOf(const Labor* labor)
{
    std::string_view id = labor->Id.View();
    size_t cut = id.rfind('_');
    return cut != id.npos && Numbers::ReadInt(id.substr(cut + 1)) ? id.substr(0, cut) : id;
}

static bool IsNextForm(const Labor* labor, const Labor* other)
{
    auto product = [](const Labor* place) { return place->ItemModifier ? place->ItemModifier->Item : nullptr; };
    return LineOf(labor) == LineOf(other) && labor->Level < other->Level && product(labor) && product(labor) == product(other);
}

// What a season has opened for somebody whom it brought belongs to them.
static bool IsForNobody(const Labor* labor)
{
    constexpr std::pair<std::string_view, std::string_view> Guests[] = {{"labor_queue", "person_ghost"}, {"labor_socks_1", "person_elf_1"}};
    auto isAway = [&](auto guest) { return labor->Id == guest.first && IsLocked(Collection::GetObject(guest.second)); };
    return std::ranges::any_of(Guests, isAway);
}

void FixLabors()
{
    // Before this content, carrying a game over also closed places that only stood beside a better one. Nothing else had closed
    // any; whatever closes one later does so on purpose.
    constexpr int FirstWithAllPlaces = 49;
    const bool hasLostPlaces = Collection::GameData()->CookBookVersion->Version < FirstWithAllPlaces;

    auto labors = Collection::GetGroup<Labor>("labor");
    for (Labor* labor : labors)
    {
        bool isOutdone = std::ranges::any_of(labors, [&](const Labor* other) { return !IsLocked(other) && IsNextForm(labor, other); });
        if (isOutdone && !IsLocked(labor))
        {
            if (LocationExtension::IsOccupied(labor)) Work::Cancel(labor);
            Work::RemovePermanent(labor);
            LocationExtension::Lock(labor);
        }
        if (hasLostPlaces && !isOutdone && IsLocked(labor) && !IsSealed(labor) && !IsForNobody(labor)) LocationExtension::Unlock(labor);
    }
}

namespace
{
template<size_t N> bool Holds(const std::array<std::string_view, N>& ids, std::string_view id)
{
    return std::ranges::find(ids, id) != ids.end();
}

// Buildings that aren't levels of one another, though they share a line.
constexpr std::array<std::string_view, 16> Standalone = {
    "special", "build_pearl",    "astrolabe", "baby",         "build_heal", "collection",    "cyborg",      "fidget spinner",
    "flag",    "flagcollection", "flail",     "forage_pearl", "hat",        "mech_predator", "pirate mech", "treasure map"};

// Buildings that follow one another, whatever their levels say.
constexpr std::array<std::string_view, 3> Sequence = {"mech prop", "paperpartial", "astro clockwork"};

std::string_view LineOf(const Build* build)
{
    return build->Tier ? build->Tier->Id.View() : std::string_view();
}

int LevelOf(const Build* build)
{
    return build->Tier ? build->Tier->Level : 0;
}

// Line by line, each from its first level up, and the fire last. Within a level by order, then by the number that the id ends
// with; ids without one come behind.
auto PlaceOf(const Build* build)
{
    std::string_view line = LineOf(build);
    std::string name = build->Id.Value();
    size_t cut = name.rfind('_');
    std::optional<int> number = Numbers::ReadInt(std::string_view(name).substr(cut + 1));
    if (number)
    {
        name.resize(cut == std::string::npos ? 0 : cut);
        std::erase(name, '_');
    }
    return std::tuple(line == "fire", line, LevelOf(build), build->Tier ? build->Tier->Order : 0, !number, name, number.value_or(0));
}
}

// A lower level is finished once a higher one was open, and what counts as built without having been paid is taken back.
static void CheckAgainstNext(Build* build, const std::vector<Build*>& buildings, size_t next)
{
    bool isStandalone = Holds(Standalone, LineOf(build));
    bool isSequence = Holds(Sequence, LineOf(build));
    for (; next < buildings.size(); ++next)
    {
        const Build* other = buildings[next];
        bool isSameLine = LineOf(other) == LineOf(build);
        if (isSameLine && (isSequence || (!isStandalone && LevelOf(build) < LevelOf(other))))
        {
            if (IsFull(build->Amount) || IsSealed(other)) continue;
            Logic::ItemExtension::ChangeToFull(build->Amount);
            return;
        }
        if (!isStandalone && !isSameLine) return;
        if (IsFull(build->Amount) && !LocationExtension::IsPayed(build))
        {
            Logic::ItemExtension::ChangeToEmpty(build->Amount);
            ValidateWantsOf(build);
            return;
        }
        if (!isSameLine) return;
    }
}

static std::vector<Build*> BuildingsInOrder()
{
    std::vector<std::pair<decltype(PlaceOf(nullptr)), Build*>> places;
    for (Build* build : Collection::GetGroup<Build>("build")) places.emplace_back(PlaceOf(build), build);
    std::ranges::sort(places);
    std::vector<Build*> buildings;
    for (const auto& [place, build] : places) buildings.push_back(build);
    return buildings;
}

void FixBuildings()
{
    std::vector<Build*> buildings = BuildingsInOrder();
    for (size_t i = 0; i < buildings.size(); ++i)
    {
        Build* build = buildings[i];
        CheckAgainstNext(build, buildings, i + 1);
        if (!IsFull(build->Amount)) continue;
        for (const Want* want : Logic::Wants::GetWantsFromTrigger(build->Id))
        {
            std::vector<Location*> upgrade = Logic::Gain::FindUpgrade(want->Content);
            if (upgrade.empty()) continue;
            auto *from = As<Build>(upgrade[0]), *to = As<Build>(upgrade[1]);
            if (!from || !to || !IsFull(from->Amount) || !IsSealed(to)) continue;
            Logic::BuildManager::Upgrade(from, to);
            Logic::WantManager::TriggerWants(from, nullptr);
        }
    }
}

float StorehouseCap(int level)
{
    constexpr std::array<float, 22> Caps = {0,    240,  300,  450,   600,   750,   900,   1200,  1500,  1800,   2200,
                                            4200, 6000, 8200, 13000, 18000, 30000, 45000, 68000, 90000, 130000, 200000};
    return level < 0 || level >= int(Caps.size()) ? 0 : Caps[size_t(level)];
}

void FixResourceCaps()
{
    int level = 0;
    for (const Build* build : Collection::GetGroup<Build>("build"))
        if (LineOf(build) == "house" && IsFull(build->Amount)) level = std::max(level, LevelOf(build));
    float cap = StorehouseCap(level);
    if (cap == 0) return;

    auto takeFromContent = [](Resource* resource)
    {
        auto* content = resource ? As<Resource>(Collection::CookBook()->Objects.Get(resource->Id)) : nullptr;
        if (content && resource->Amount) resource->Amount->Max = content->Amount->Max;
    };
    auto* gem = Collection::GetObject<Resource>(ResourceId::GEM);
    auto* essence = Collection::GetObject<Resource>(ResourceId::ESSENCE);
    takeFromContent(gem);
    takeFromContent(essence);
    if (!gem || !essence) return;
    for (Resource* resource : Collection::GetGroup<Resource>("resource"))
        if (resource != gem && resource != essence && resource->Amount) resource->Amount->Max = std::max(resource->Amount->Max, cap);
}

// What finished buildings have made of times or prices, for each place: 0.8 for 20 % less.
static std::map<Base*, float> EarnedFactors(std::string_view effect)
{
    std::set<const Want*> fired; // two buildings may share one
    for (const Build* build : Collection::GetGroup<Build>("build"))
        if (IsFull(build->Amount))
            for (const auto& wants : {Logic::Wants::GetWantsFromTrigger(build->Id), Logic::Wants::GetWantsFromCompletedTrigger(build->Id)})
                std::ranges::copy_if(wants, std::inserter(fired, fired.end()), &Logic::WantExtension::CanRemove);

    std::map<Base*, float> factors;
    for (const Want* want : fired)
        for (const Logic::Gain::Bonus& bonus : Logic::Gain::FindBonuses(want->Content, effect))
            for (Base* place : bonus.Picked) factors.try_emplace(place, 1.f).first->second *= 1 + bonus.PercentMax;
    return factors;
}

// Answers false for a time that is shorter than the content's already.
static bool Shorten(Duration* duration, const Duration* content, float factor)
{
    if (!duration || !content) return true;
    TimeSpan full = DurationExtension::Countdown(content);
    if (DurationExtension::Countdown(duration) < full) return false;
    DurationExtension::Countdown(duration, TimeSpan::FromTicks(int64_t(float(full.Ticks) * factor))); // a second at least
    return true;
}

static void Shorten(Explore* site, const Explore* content, float factor)
{
    if (site->Discover && content->Discover && !Shorten(site->Discover->Duration, content->Discover->Duration, factor)) return;
    if (site->Search && content->Search) Shorten(site->Search->Duration, content->Search->Duration, factor);
}

static void Cheapen(Build* build, const Build* content, float factor)
{
    if (build->Cost.Count() != content->Cost.Count()) return;
    for (int i = 0; i < build->Cost.Count(); ++i) build->Cost[i]->Max = Logic::BaseExtension::RoundPrice(content->Cost[i]->Max * factor);
}

void FixSpecialBuildingBuffs()
{
    const auto& content = Collection::CookBook()->Objects;
    for (auto [place, factor] : EarnedFactors("durationModifier"))
    {
        const Base* now = content.Get(place->Id);
        if (Is<Explore>(place) && Is<Explore>(now))
            Shorten(As<Explore>(place), As<Explore>(now), factor);
        else if (Is<Location>(place) && Is<Location>(now))
            Shorten(As<Location>(place)->Duration, As<Location>(now)->Duration, factor);
    }
    for (auto [place, factor] : EarnedFactors("itemAmountModifier"))
        if (const Base* now = content.Get(place->Id); Is<Build>(place) && Is<Build>(now)) Cheapen(As<Build>(place), As<Build>(now), factor);
}

void FixContent()
{
    auto* weald = Collection::GetObject<Explore>("explore_weald");
    const Want* mammoth = Logic::Wants::GetWant("create_story_winter_weald_mammoth");
    bool isMammothDone = !mammoth || Logic::WantExtension::CanRemove(mammoth);
    if (weald && !IsSealed(weald) && isMammothDone && weald->Memory.IsEmpty() && Logic::Wants::WantCount(weald->Id) > 0)
        weald->Memory.Add("mammoth_dead");

    // Whoever has beaten the tiger before she came again isn't to do it twice.
    auto* jungle = Collection::GetObject<Explore>("explore_jungle");
    auto isBeaten = [](const AchievementInfo& info) { return info.Id == "achievement_brawler_3" && info.Counter > 0; };
    if (jungle && !jungle->Memory.Contains("tiger_signed") && std::ranges::any_of(Collection::GameData()->Achievements, isBeaten))
        jungle->Memory.Add("tiger_signed");

    const Want* flags = Logic::Wants::GetWant("create_story_flags");
    const Recipe* story = Collection::CookBook()->GetRecipe("story_flags");
    if (flags && Logic::WantExtension::CanRemove(flags) && story)
        for (Base* object : Logic::Filter::Parse(story->Content, nullptr))
            if (IsLocked(object)) Logic::LockExtension::Unlock(object);
}

}
