#include "rules/achievements/AchievementManager.h"

#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/language/Gain.h"
#include "rules/managers/Task.h"
#include "save/ObjectStream.h"

#include <algorithm>
#include <array>

namespace ThornwakeIsland::AchievementManager
{

using Data::Collection;
using enum EventTrigger;

namespace
{

constexpr int Tiers = 3;

// Three achievements, of which each is shown when the reward of the one before was claimed.
struct Family
{
    const char* Name;
    EventTrigger Event;
    std::array<const char*, Tiers> Targets;
    std::array<float, Tiers> Counts;
    std::array<int, Tiers> Gems;
    int Title;
    std::array<int, Tiers> Descriptions;
};

template<class T> constexpr std::array<T, Tiers> All(T one)
{
    return {one, one, one};
}

constexpr std::array<float, Tiers> Piles{500, 2500, 10000};
constexpr const char* Build = "build";

// clang-format off
constexpr Family Families[] = {
    {"hefty_eater", COLLECT,          All(ResourceId::FOOD),  Piles,               {5, 10, 20},    215, All(216)},
    {"logroller",   COLLECT,          All(ResourceId::WOOD),  Piles,               {5, 10, 20},    218, All(219)},
    {"tailor",      COLLECT,          All(ResourceId::ROPE),  Piles,               {5, 10, 20},    221, All(222)},
    {"chiseler",    COLLECT,          All(ResourceId::STONE), Piles,               {5, 10, 20},    224, All(225)},
    {"miner",       COLLECT,          All(ResourceId::COAL),  Piles,               {5, 10, 20},    227, All(228)},
    {"gold_digger", COLLECT,          All(ResourceId::METAL), Piles,               {5, 10, 20},    230, All(231)},
    {"brawler",     FIGHT_WIN,        {"person_badger", "person_crab", "person_tiger"}, All(1.f), {15, 30, 50}, 233, {234, 236, 238}},
    {"adventurer",  COMPLETE_EXPLORE, {"explore_palms", "explore_plains", "explore_reef"}, All(1.f), {15, 30, 50}, 240, {241, 243, 245}},
    {"architect",   COMPLETE_BUILD,   All(Build),             {5, 10, 100},        {5, 10, 30},    247, All(248)},
    {"taskmaster",  PERFORM_TASK,     All(""),                {100, 1000, 10000},  {2, 10, 20},    250, All(251)},
    {"part_role",   FIND_PART,        All("part"),            {10, 30, 80},        {15, 30, 50},   253, All(254)},
    {"chum",        HAVE_FRIEND,      All(""),                {1, 3, 10},          {15, 30, 50},   256, All(257)},
    {"toolsmith",   BUILD_TOOL,       All(""),                {5, 15, 40},         {5, 10, 20},    259, All(260)},
    {"healer",      HEAL,             All(""),                {3, 10, 30},         {5, 10, 20},    262, All(263)},
    {"consumer",    CONSUME_PEARL,    All(""),                {3, 30, 100},        {5, 10, 20},    265, All(266)},
    {"developer",   UPGRADE,          All(Build),             {10, 30, 50},        {5, 10, 20},    268, All(269)},
    {"hunt",        HUNT,             All(""),                {10, 20, 30},        {25, 100, 500}, 671, All(672)},
};
// clang-format on

std::deque<Achievement> achievements;

void Make(const Family& family, size_t tier)
{
    const Achievement* before = tier > 0 ? &achievements.back() : nullptr;
    Achievement& made = achievements.emplace_back();
    made.id = std::string("achievement_") + family.Name + "_" + std::to_string(tier + 1);
    made.eventType = family.Event;
    made.eventTargetFilter = family.Targets[tier];
    made.counterTarget = family.Counts[tier];
    made.displayCondition = before;
    made.hideCompleted = tier + 1 < Tiers;
    made.titleTranslationId = family.Title;
    made.descriptionTranslationId = family.Descriptions[tier];
    made.stars = int(tier);
    made.starsCompleted = int(tier) + 1;
    made.reward = family.Gems[tier];
}

}

// For a game without achievements they may lie in Achievements.save. That file goes once they are in the game; one that can't be
// read stays.
static void TakeOver(List<Data::AchievementInfo>& saved)
{
    std::string path = Engine::Files::Data() + "/Achievements.save", bytes;
    if (Engine::Files::Read(path, bytes)) return;
    for (const ObjectStream::Entry& entry : ObjectStream::Read(bytes, "AchievementsData", "AchievementData"))
    {
        auto* id = entry.Find<std::string>("id");
        auto* counter = entry.Find<float>("counter");
        auto* rewardClaimed = entry.Find<bool>("rewardClaimed");
        if (id && counter && rewardClaimed) saved.Add({*id, *counter, *rewardClaimed});
    }
    Engine::Files::Delete(path + ".temp");
    Engine::Files::Delete(path);
}

static void CountStock(const Logic::StockChange& change)
{
    if (Is<Data::Part>(change.Item)) TriggerEvent(FIND_PART, change.Item->Group.View());
    if (Is<Data::Resource>(change.Item) && change.Amount > 0) TriggerEvent(COLLECT, change.Item->Id.View(), change.Amount);
}

static bool IsBuilding(const Data::Build* site)
{
    return site->Generated.IsEmpty();
}

static bool IsTool(const Data::Build* site)
{
    return site->Tier && site->Tier->Category == Data::BuildCategory::Tool;
}

static void CountBuilding(const Data::Build* site)
{
    if (IsBuilding(site)) TriggerEvent(COMPLETE_BUILD, site->Group.View());
    if (IsTool(site)) TriggerEvent(BUILD_TOOL);
}

// What the content lays out doesn't count.
static void CountRemedy(const Data::Item* taken)
{
    if (!taken->Generated.IsEmpty()) TriggerEvent(Logic::BuffHelper::IsPearl(*taken) ? CONSUME_PEARL : HEAL);
}

static void CountTask(Logic::Task task, Data::Location* place)
{
    switch (task)
    {
    case Logic::Task::Run: return TriggerEvent(PERFORM_TASK);
    case Logic::Task::Discovered: return TriggerEvent(COMPLETE_EXPLORE, place->Id.View());
    case Logic::Task::Built: return CountBuilding(As<Data::Build>(place));
    case Logic::Task::Upgraded: return TriggerEvent(UPGRADE, place->Group.View());
    case Logic::Task::Consumed: return CountRemedy(As<Data::Forage>(place)->ItemAmount->Item);
    }
}

void Load()
{
    Logic::ItemExtension::OnChange.Remove(&CountStock);
    Logic::ItemExtension::OnChange.Add(&CountStock);
    Logic::OnTask.Remove(&CountTask);
    Logic::OnTask.Add(&CountTask);
    if (achievements.empty())
        for (const Family& family : Families)
            for (size_t tier = 0; tier < Tiers; ++tier) Make(family, tier);

    auto& saved = Collection::GameData()->Achievements;
    if (saved.IsEmpty()) Engine::Log::Guard("Achievements.save", nullptr, [&] { TakeOver(saved); });
    for (Achievement& achievement : achievements)
    {
        auto mine = std::ranges::find(saved, achievement.id, [](const Data::AchievementInfo& info) { return info.Id.View(); });
        bool isKnown = mine != saved.end();
        achievement.counter = isKnown ? mine->Counter : 0;
        achievement.rewardClaimed = isKnown && mine->RewardClaimed;
        achievement.OnUpdate.Raise(false, false);
    }

    // Sites that were explored before this was counted.
    for (const char* id : {"explore_palms", "explore_plains", "explore_reef"})
        if (Logic::LocationExtension::IsFound(Collection::GetObject<Data::Explore>(id))) TriggerEvent(COMPLETE_EXPLORE, id, 1, false);
}

List<Data::AchievementInfo> Save()
{
    List<Data::AchievementInfo> saved;
    for (const Achievement& achievement : achievements) saved.Add({achievement.id, achievement.counter, achievement.rewardClaimed});
    return saved;
}

std::deque<Achievement>& Achievements()
{
    return achievements;
}

Achievement* GetAchievement(std::string_view id)
{
    auto found = std::ranges::find(achievements, id, &Achievement::id);
    return found == achievements.end() ? nullptr : &*found;
}

static int CountUpgrades()
{
    int count = 0;
    for (const auto& [id, want] : Collection::CookBook()->Wants)
    {
        std::vector<Data::Location*> upgrade = Logic::Gain::FindUpgrade(want->Content);
        count += !upgrade.empty() && Is<Data::Build>(upgrade[1]);
    }
    return count;
}

bool HasIslandEnoughFor(const Achievement& achievement)
{
    const auto& sites = Collection::GetGroup<Data::Build>("build");
    switch (achievement.eventType)
    {
    case COMPLETE_BUILD: return float(std::ranges::count_if(sites, &IsBuilding)) >= achievement.counterTarget;
    case BUILD_TOOL: return float(std::ranges::count_if(sites, &IsTool)) >= achievement.counterTarget;
    case UPGRADE: return float(CountUpgrades()) >= achievement.counterTarget;
    default: return true;
    }
}

void TriggerEvent(EventTrigger event, std::string_view target, float amount, bool increments)
{
    for (Achievement& achievement : achievements) achievement.TriggerEvent(event, target, amount, increments);
}

}
