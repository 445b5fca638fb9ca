#include "services/social/FriendIslands.h"

#include "content/records/places/Explore.h"
#include "content/records/places/Map.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/installation/Installation.h"
#include "rules/places/ExploreHelper.h"
#include "services/social/SocialManager.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Collection;
using Data::Installation;

static std::string IslandOf(const FriendConnection& person)
{
    return ExploreHelper::GenerateId(int(person.connection), person.connectionId);
}

static std::vector<Data::FriendExplore*> Islands()
{
    return Collection::GetGroup<Data::FriendExplore>("explore");
}

// ---- Who has one ----

void FriendIslands::Load()
{
    if (SocialManager* network = SocialManager::instance.Get())
    {
        network->onFriendsUpdate.RemoveAll(this);
        network->onFriendsUpdate.Add(this,
                                     [this]
                                     {
                                         OnFriendsUpdate();
                                         // islands that were there can show their friends' names now
                                         GameMember::Redraw(Place::ExploreView);
                                     });
    }
    OnFriendsUpdate();
}

void FriendIslands::Unload()
{
    for (auto* island : Islands()) SlotExtension::Release(island);
}

// The friends who have found most places. Only they get an island.
static std::vector<FriendConnection*> Neighbours()
{
    constexpr size_t Most = 10;
    std::vector<FriendConnection*> friends = SocialManager::GetFriends(ConnectionType::SOCIAL);
    std::erase_if(friends, [](const FriendConnection* person) { return !person->isThere; });
    if (!friends.empty()) AchievementManager::TriggerEvent(EventTrigger::HAVE_FRIEND, {}, float(friends.size()), false);
    std::ranges::stable_sort(friends, std::greater(), [](const FriendConnection* person) { return person->locations.size(); });
    if (friends.size() > Most) friends.resize(Most);
    return friends;
}

static bool IsUntouched(const Data::FriendExplore* island)
{
    return BaseExtension::IsEmpty(island->Discover->Amount) && !LocationExtension::IsOccupied(island) &&
           !LocationExtension::HasStories(island);
}

void FriendIslands::OnFriendsUpdate()
{
    SocialManager* network = SocialManager::instance.Get();
    if (!network || !Installation::IsGameDataLoaded()) return;
    std::vector<std::string> ids;
    for (const FriendConnection* person : Neighbours())
    {
        ids.push_back(IslandOf(*person));
        if (ids.back().empty()) Engine::Log::Warn("a friend has no island: their id is none that a network gives");
    }
    if (network->AreFriendsKnown())
        for (auto* island : Islands())
            if (!std::ranges::count(ids, island->Id.View()) && IsUntouched(island)) ExploreHelper::RemoveFriendExplore(island);
    for (const std::string& id : ids)
        if (auto* island = Collection::GetObject<Data::Explore>(id))
            ExploreHelper::UpdateFriendExplore(island);
        else if (!id.empty())
            ExploreHelper::GenerateFriendExplore(id);
}

FriendConnection* FriendIslands::OwnerOf(const Data::Explore* island)
{
    if (!Is<Data::FriendExplore>(island)) return nullptr;
    for (FriendConnection* person : SocialManager::GetFriends(ConnectionType::SOCIAL))
        if (person->isThere && IslandOf(*person) == island->Id.View()) return person;
    return nullptr;
}

Engine::Sprite* FriendIslands::FaceOf(const Data::Explore* island)
{
    const FriendConnection* owner = OwnerOf(island);
    return owner && !owner->image ? Collection::GetIcon(owner->face) : nullptr;
}

// ---- Where they lie ----

static constexpr float Near = 100;

// Takes a place near the target from an island whose friend has left, unless something goes on there. Null when there is none.
static Data::Slot* TakePlaceNear(const Data::Slot* target)
{
    for (auto* island : Islands())
    {
        Data::Slot* place = SlotExtension::HasSlot(island) ? SlotExtension::GetSlotBySlotId(island) : nullptr;
        bool isBusy = LocationExtension::IsOccupied(island) || LocationExtension::HasStories(island);
        if (!place || isBusy || FriendIslands::OwnerOf(island) || !SlotExtension::IsNear(place, target, Near)) continue;
        SlotExtension::Release(island);
        island->SlotId = -1;
        return place;
    }
    return nullptr;
}

void FriendIslands::Settle()
{
    for (auto* island : Islands()) SlotExtension::TakeAgain(island); // all of them, before anybody looks for a free place
    for (auto* island : Islands()) Settle(island);
    OnSettled.Raise();
}

void FriendIslands::Settle(Data::FriendExplore* island)
{
    const Data::Slot* before = SlotExtension::HasSlot(island) ? SlotExtension::GetSlotBySlotId(island) : nullptr;

    FriendConnection* owner = OwnerOf(island);
    if (!owner) return;
    if (owner->locations.empty() && before && !SocialManager::instance->AreFriendsKnown()) return; // where they are is still to come
    if (owner->locations.empty()) owner->locations = {"explore_beach"};                            // everybody begins there
    for (auto id = owner->locations.rbegin(); id != owner->locations.rend(); ++id)
    {
        // Friends may have found places that this island doesn't have yet.
        const Data::Explore* place = Collection::GetObject<Data::Explore>(*id);
        const Data::Slot* target = place ? SlotExtension::GetSlotByOwnerId(place) : nullptr;
        if (!target) continue;
        owner->currentLocation = *id;
        if (before && SlotExtension::IsNear(before, target, Near)) return;
        std::vector<Data::Slot*> free = SlotExtension::GetFreeSlotsAroundTarget(Collection::CookBook()->Map, target, Near);
        Data::Slot* found = free.empty() ? TakePlaceNear(target) : Engine::Random::Shared().OneOf(free);
        if (!found) continue;
        SlotExtension::Release(island);
        return SlotExtension::SetOwner(found, island);
    }
}

bool FriendIslands::IsInSight(const Data::Explore* island)
{
    const FriendConnection* owner = OwnerOf(island);
    return owner && IsInSight(*owner);
}

bool FriendIslands::IsInSight(const FriendConnection& owner)
{
    const auto* island = Collection::GetObject<Data::Explore>(IslandOf(owner));
    const auto* place = Collection::GetObject<Data::Explore>(owner.currentLocation);
    return island && SlotExtension::HasSlot(island) && place && !LockExtension::IsLocked(place); // there may be no room for it
}

}
