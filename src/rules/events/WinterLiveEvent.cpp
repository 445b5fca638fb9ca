#include "rules/events/WinterLiveEvent.h"

#include "content/records/items/Item.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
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

void WinterLiveEvent::UpdateState()
{
    Data::LiveEvent& record = *Record();
    const bool isLate = record.State == LiveEventState::Ended && !record.SeenIntroStory; // who came far enough only now
    if (isLate && Tell(intro, true)) record.SeenIntroStory = record.SeenOutroStory = true;
    Blacklist(record.State == LiveEventState::None || record.State == LiveEventState::Waiting);
}

void WinterLiveEvent::OnEventEnded()
{
    if (!Record()->SeenOutroStory && !IsComplete()) Record()->SeenOutroStory = Tell(fail);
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
