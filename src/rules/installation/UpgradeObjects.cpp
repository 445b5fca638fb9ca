#include "content/records/Assignment.h"
#include "content/records/game/GardenData.h"
#include "content/records/game/Tutorial.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Consume.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Map.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/installation/Upgrade.h"
#include "rules/stories/Stories.h"
#include "rules/work/Work.h"

#include <fmt/format.h>

// What an upgrade drops, adds, replaces and opens.
namespace ThornwakeIsland::Data::Upgrade
{

using Logic::BaseExtension::IsEmpty;
using Logic::BaseExtension::IsFull;
using Logic::LocationExtension::IsFound;
using Logic::LockExtension::IsLocked;
namespace LocationExtension = Logic::LocationExtension;
namespace SlotExtension = Logic::SlotExtension;
namespace Work = Logic::Work;

void TakeOffWork(Person* person)
{
    Assignment* work = person->Assignment;
    Work::Remove(work->Location, person);
    person->Assignment = nullptr; // also when the game doesn't know of that work
    if (work->People.IsEmpty() && Work::Find(work)) Work::Cancel(work);
}

// Before an object goes: nobody may stay behind at a place that no screen shows any more.
static void SendHome(Base* object)
{
    if (auto* person = As<Person>(object); person && person->Assignment) TakeOffWork(person);
    auto* place = As<Location>(object);
    if (!place || !place->Assignment) return;
    if (place->Assignment->Type == AssignmentType::Permanent)
        Work::RemovePermanent(place);
    else
        Work::Cancel(place);
}

static void Drop(Base* object)
{
    SendHome(object);
    Collection::RemoveObject(object);
}

// An object whose content is gone was given no id when the game was read.
void CleanupContent()
{
    GameData* game = Collection::GameData();
    auto isGone = [](const Base* object) { return object->Id.IsEmpty(); };
    for (const auto& [id, object] : game->Objects)
        if (isGone(object)) SendHome(object);
    game->Objects.RemoveIf([&](const auto& entry) { return isGone(entry.Value); });
    for (auto& [id, group] : game->Groups) group.RemoveIf(isGone);
    game->Groups.RemoveIf([](const auto& entry) { return entry.Value.IsEmpty(); }); // a group goes with its last member
}

void UpdateContent()
{
    GameData* game = Collection::GameData();
    for (const auto& [id, object] : Collection::CookBook()->Objects)
        if (!game->Objects.Contains(id)) Collection::AddObject(object);

    if (!game->_LegacyGardenData) return;
    if (Collection::LoadGardenData("garden").IsEmpty())
        Collection::SaveGardenData("garden", fmt::format(R"({{"levelId": {}}})", game->_LegacyGardenData->LevelId));
    game->_LegacyGardenData = nullptr;
}

// For generated islands that are stored as plain sites.
static FriendExplore* MakeFriendExplore(const Explore* old)
{
    auto* island = New<FriendExplore>();
    island->Type = old->Type;
    island->Id = old->Id;
    island->Group = "explore";
    island->Discover = old->Discover;
    island->Search = old->Search;
    island->Amount = old->Amount;
    if (old->Assignment)
    {
        old->Assignment->Location = island;
        island->Assignment = old->Assignment;
    }
    if (!old->Stories.IsEmpty())
    {
        for (Story* story : old->Stories) story->Location = island;
        island->Stories = old->Stories;
    }
    island->Cost = old->Cost;
    island->DescriptionInfo = old->DescriptionInfo;
    island->IconInfo = old->IconInfo;
    island->CreationTime = old->CreationTime;
    island->IsNew = old->IsNew;
    island->Lock = old->Lock;
    island->Memory = old->Memory;
    island->UseCount = old->UseCount;
    island->Generated = "friend";
    if (Collection::World()->Map) island->SlotId = -1;
    return island;
}

// For a pirates' site that is stored as a plain one. The content's takes its place, price and slot.
static void ReplacePirateSite(Explore* old)
{
    auto* site = As<PirateExplore>(Collection::CookBook()->Objects.Get(old->Id));
    if (!site) return;
    Drop(old);
    if (site->Discover && old->Discover) site->Discover->Cost = old->Discover->Cost;
    site->SlotId = old->SlotId;
    Collection::AddObject(site);
}

// What has become something else is the content's from now on. It stays open, and the player keeps the stock.
static void ReplaceKind(Base* old, Base* now)
{
    for (const auto& [id, group] : Collection::GameData()->Groups)
        if (group.Contains(old)) old->Group = id; // the content has told it the new one
    Drop(old);
    now->Lock = old->Lock;
    now->CreationTime = old->CreationTime;
    auto *item = As<Item>(now), *before = As<Item>(old);
    if (item && before && item->Amount && before->Amount)
    {
        item->Amount->RawCurrent = before->Amount->Current();
        item->Amount->Max = std::max(item->Amount->Max, before->Amount->Current()); // the store may have been enlarged
    }
    Collection::AddObject(now);
}

static void TakeFreeSlotNear(FriendExplore* island)
{
    MapSlot* old = std::exchange(island->_LegacySlot, nullptr);
    auto free = SlotExtension::GetFreeSlotsAroundTarget(Collection::CookBook()->Map, old, 150);
    if (!free.empty()) SlotExtension::SetOwner(Engine::Random::Shared().OneOf(free), island);
    old->_LegacyExplore = nullptr;
}

static void TransformObject(Base* object)
{
    if (auto* place = As<Location>(object);
        (Is<Build>(object) || Is<Forage>(object)) && IsFull(place->Amount) && place->Id != "forage_adams_medicine")
        for (int i = place->Stories.Count() - 1; i >= 0; --i) LocationExtension::RemoveStory(place, place->Stories[i]);

    if (Is<Recipe>(object)) return Collection::RemoveObject(object);

    bool isFromContent = object->Generated.IsEmpty();
    if (Is<Build>(object) && (object->Generated == "Medicine" || object->Generated == "Pill")) return Drop(object);
    Base* content = Collection::CookBook()->Objects.Get(object->Id);
    if (isFromContent && !content) return Drop(object);

    if (auto* island = As<FriendExplore>(object); island && island->_LegacySlot && !SlotExtension::HasSlot(island))
        TakeFreeSlotNear(island);
    if (object->Id == "explore_pirates" && IsExactly<Explore>(object)) return ReplacePirateSite(As<Explore>(object));
    if (isFromContent && object->ClassNumber() != content->ClassNumber()) return ReplaceKind(object, content);
    if (IsExactly<Explore>(object) && !isFromContent)
    {
        FriendExplore* island = MakeFriendExplore(As<Explore>(object));
        Collection::RemoveObject(object);
        Collection::AddObject(island);
    }
    if (Is<Food>(object) || Is<Buff>(object) || Is<Tool>(object))
        if (auto* spot = Collection::GetObject<Consume>("consume_" + object->Id.Value())) Drop(spot);
}

// Slots don't keep who stands in them.
static void BindSlots(const Table<int, Slot*>& slots, SlotType type)
{
    for (const auto& [slotId, slot] : slots)
        if (Base* object = Collection::GetObject(slot->Id); SlotExtension::GetSlotType(object) == type && !SlotExtension::HasSlot(object))
            SlotExtension::SetOwner(slot, object);
}

void TransformObjects()
{
    BindSlots(Collection::CookBook()->Camp->Slots, SlotType::Camp);
    BindSlots(Collection::CookBook()->Map->FixedSlots, SlotType::Explore);
    std::vector<Text> ids = Collection::GameData()->Objects.Keys();
    for (auto id = ids.rbegin(); id != ids.rend(); ++id)
        if (Base* object = Collection::GetObject(*id)) TransformObject(object);
    Collection::World()->Map = nullptr;
    Collection::World()->Camp = nullptr;
}

void CancelTutorialOnUpgrade()
{
    Collection::Tutorial()->Enabled = false;
    Collection::Tutorial()->Index = 1000;
}

void UnlockMissingWorldStates()
{
    struct Feature
    {
        bool World::* Switch;
        const char* Site;
        float Progress; // of finding the site
    };
    for (const Feature& feature : {
             Feature{&World::UseNewBuyerPack, "explore_ridge", 1},
             Feature{&World::UseParts, "explore_meadow", 0.1f},
             Feature{&World::UsePackage, "explore_ridge", 0.7f},
             Feature{&World::UseHeal, "explore_palms", 0.8f},
             Feature{&World::UsePearls, "explore_cavern", 0.3f},
         })
    {
        auto* site = Collection::GetObject<Explore>(feature.Site);
        if (!site || !site->Discover) continue;
        bool isReached = !IsEmpty(site->Discover->Amount) && Logic::BaseExtension::Progress(site->Amount) >= feature.Progress;
        if (IsFound(site) || isReached) Collection::World()->*feature.Switch = true;
    }
    auto* meadow = Collection::GetObject<Explore>("explore_meadow");
    if (IsFound(meadow) && !Collection::World()->UseGarden) Logic::Stories::CreateStory("story_pelmar_garden_unlock", meadow);
}

// The finding of a site that was found already is over: it is searched.
static void OpenSite(Explore* site)
{
    if (IsLocked(site->Discover) && !IsFound(site)) Logic::LockExtension::Unlock(site->Discover);
    if (IsLocked(site)) LocationExtension::Unlock(site);
}

void UnlockMissingContent()
{
    auto site = [](const char* id) { return Collection::GetObject<Explore>(id); };
    auto isStageLocked = [](const Explore* site) { return site && IsLocked(site->Discover); };

    for (auto [id, before] : {std::pair{"explore_garden", "explore_ruins"}, {"explore_reef", "explore_bramble"}})
        if (isStageLocked(site(id)) && !IsFound(site(id)) && IsFound(site(before))) OpenSite(site(id));

    Explore* hideout = site("explore_hideout");
    Explore* shallows = site("explore_shallows");
    if (isStageLocked(site("explore_refuge")) && IsFound(site("explore_refuge")) && hideout && shallows)
    {
        OpenSite(hideout);
        OpenSite(shallows);
    }

    if (IsFound(site("explore_strand")) && IsLocked(site("explore_shop")))
        Logic::Stories::CreateStory("story_shop_intro", site("explore_strand"));
    if (IsFound(site("explore_shore")) && IsLocked(site("explore_fish_race")))
        Logic::Stories::CreateStory("story_fish_race_intro", site("explore_shore"));
    Explore *tangle = site("explore_tangle"), *swamp = site("explore_swamp");
    if (LocationExtension::HasDiscover(tangle) && IsLocked(tangle) && LocationExtension::Known(swamp) > 0.79f &&
        !Collection::GameData()->Stories.Get("story_grind_unlock"))
        Logic::Stories::CreateStory("story_tangle_unlock", swamp);
}

}
