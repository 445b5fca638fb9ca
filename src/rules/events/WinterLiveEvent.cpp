#include "rules/events/WinterLiveEvent.h"

#include "content/records/items/Item.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/stories/Stories.h"

namespace ThornwakeIsland::Logic
{

using Data::Collection;
using Data::LiveEventState;

WinterLiveEvent::WinterLiveEvent() : LiveEventTrigger("winter")
{
    locations = {"explore_weald", "explore_ice_lake", "explore_ice_cave"};
    intro = {"story_winter_intro", "explore_jungle"};
    fail = {"story_winter_fail", "explore_jungle"};
    unlockLocationId = "explore_jungle";
    displayLocationId = "explore_waterfall";
    staysOpen = true;
}

bool WinterLiveEvent::IsActive() const
{
    const LiveEventState state = GetState();
    return state == LiveEventState::Active || state == LiveEventState::Ended;
}

bool WinterLiveEvent::HasConditions() const
{
    const Data::LiveEvent* record = Record();
    return (record && record->SeenIntroStory) || LiveEventTrigger::HasConditions();
}

static bool HasKey(std::string_view id)
{
    const auto* key = Collection::GetObject<Data::Item>(id);
    return key && !BaseExtension::IsEmpty(key->Amount);
}

bool WinterLiveEvent::HaveYeti() const
{
    return HasKey("key_yeti");
}

bool WinterLiveEvent::HaveDragon() const
{
    return HasKey("key_dragon");
}

std::vector<WinterReward> WinterLiveEvent::GetRewards() const
{
    constexpr int LongWeald = 34208, PerhapsLake = 34210, ColdComfort = 34212;
    constexpr int Gems = 120, HatsOnAHedge = 34302, BowlOfSorbet = 34304;
    std::vector<WinterReward> rewards = {
        {"explore_weald", "winter_reward_weald", LongWeald, Gems, "gems_handful"},
        {"explore_ice_lake", "forage_bobble_hat", PerhapsLake, HatsOnAHedge, "forage_bobble_hat"},
        {"explore_ice_cave", "key_dragon", ColdComfort, BowlOfSorbet, "buff_sorbet"}, // the sorbet itself is gone once it is eaten
    };
    for (WinterReward& reward : rewards)
    {
        const Data::Base* thing = Collection::GetObject(reward.rewardId); // else it is a story, which gives gems
        reward.unlocked = !LockExtension::IsLocked(Collection::GetObject(reward.locationId));
        reward.completed = thing ? !LockExtension::IsSealed(thing) : Collection::TryGetInt(reward.rewardId).has_value();
    }
    return rewards;
}

void WinterLiveEvent::UpdateState()
{
    Data::LiveEvent& record = *Record();
    const bool isLate = record.State == LiveEventState::Ended && !record.SeenIntroStory; // who came far enough only now
    if (isLate && Tell(intro, true)) record.SeenIntroStory = record.SeenOutroStory = true;
    Blacklist(record.State == LiveEventState::None || record.State == LiveEventState::Waiting);
}

void WinterLiveEvent::OnEventEnded()
{
    if (!Record()->SeenOutroStory && !IsComplete()) Record()->SeenOutroStory = IsIntroUnread() || Tell(fail); // as for who comes late
}

void WinterLiveEvent::Reward(std::string_view story, Data::Base* origin)
{
    const Data::LiveEvent* record = Record();
    if (!record || record->State == LiveEventState::Ended || Collection::TryGetInt(story)) return;
    auto* place = As<Data::Location>(origin);
    if (const auto* told = As<Data::Story>(origin)) place = told->Location;
    Stories::CreateStory(story, place);
    Collection::TrySetInt(story, 1);
}

}
