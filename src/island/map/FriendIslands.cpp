#include "island/map/FriendIslands.h"

#include "content/records/places/Explore.h"
#include "content/records/places/Map.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/places/ExploreHelper.h"
#include "services/social/SocialManager.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Collection;

static std::string IslandOf(const FriendConnection& person)
{
    return ExploreHelper::GenerateId(int(person.connection), person.connectionId);
}

// ---- Who has one ----

void FriendIslands::Load()
{
    if (SocialManager* network = SocialManager::Instance())
    {
        network->onFriendsUpdate.RemoveAll(this);
        network->onFriendsUpdate.Add(this, &FriendIslands::OnFriendsUpdate);
    }
    OnFriendsUpdate();
}

void FriendIslands::Unload()
{
    for (auto* island : Collection::GetGroup<Data::FriendExplore>("explore")) SlotExtension::Release(island);
}

// Those who have seen most come first. Who has an island keeps it.
void FriendIslands::OnFriendsUpdate()
{
    constexpr size_t Most = 10;
    std::vector<FriendConnection*> friends = SocialManager::GetFriends(ConnectionType::FACEBOOK);
    if (friends.empty() || !Collection::IsGameDataLoaded) return;
    AchievementManager::TriggerEvent(EventTrigger::HAVE_FRIEND, {}, float(friends.size()), false);

    std::ranges::stable_sort(friends, std::greater(), [](const FriendConnection* person) { return person->locations.size(); });
    if (friends.size() > Most) friends.resize(Most);
    for (const FriendConnection* person : friends)
        if (std::string id = IslandOf(*person); id.empty())
            Engine::Log::Warn("a friend has no island: their id is none that a network gives");
        else if (!Collection::GetObject(id))
            ExploreHelper::GenerateFriendExplore(id);
}

FriendConnection* FriendIslands::OwnerOf(const Data::Explore* island)
{
    for (FriendConnection* person : SocialManager::GetFriends(ConnectionType::FACEBOOK))
        if (IslandOf(*person) == island->Id.View()) return person;
    return nullptr;
}

// ---- Where it lies ----

void FriendIslands::Settle(Data::FriendExplore* island)
{
    constexpr float Near = 100;
    SlotExtension::TakeAgain(island);
    const Data::Slot* before = SlotExtension::HasSlot(island) ? SlotExtension::GetSlotBySlotId(island) : nullptr;

    FriendConnection* owner = OwnerOf(island);
    if (!owner) return;
    if (owner->locations.empty()) owner->locations = {"explore_beach"}; // everybody begins there
    for (auto id = owner->locations.rbegin(); id != owner->locations.rend(); ++id)
    {
        // Friends may have found places that this island doesn't have yet.
        const Data::Explore* place = Collection::GetObject<Data::Explore>(*id);
        const Data::Slot* target = place ? SlotExtension::GetSlotByOwnerId(place) : nullptr;
        if (!target) continue;
        owner->currentLocation = *id;
        if (before && SlotExtension::IsNear(before, target, Near)) return;
        std::vector<Data::Slot*> free = SlotExtension::GetFreeSlotsAroundTarget(Collection::CookBook()->Map, target, Near);
        if (free.empty()) continue;
        SlotExtension::Release(island);
        return SlotExtension::SetOwner(Engine::Random::Shared().OneOf(free), island);
    }
}

bool FriendIslands::IsInSight(const Data::Explore* island)
{
    const FriendConnection* owner = OwnerOf(island);
    if (!owner || owner->currentLocation.empty()) return false;
    const Data::Explore* place = Collection::GetObject<Data::Explore>(owner->currentLocation);
    return !place || !LockExtension::IsLocked(place);
}

}
