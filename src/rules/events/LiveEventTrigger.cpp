#include "rules/events/LiveEventTrigger.h"

#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "rules/events/LiveEvents.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/places/ExploreFirst.h"
#include "rules/stories/Stories.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"

#include <fmt/format.h>
#include <utility>

namespace ThornwakeIsland::Logic
{

using Data::Collection;
using Data::LiveEvent;
using Data::LiveEventState;
using Engine::DateTime;
namespace Hourglass = Data::Hourglass;

static DateTime ReadDate(std::string_view text)
{
    return DateTime::Read(text, "dd/MM/yyyy HH:mm:ss").value_or(DateTime());
}

DateTime LiveEventSetting::InitDate() const
{
    return ReadDate(init);
}

DateTime LiveEventSetting::StartDate() const
{
    return ReadDate(start);
}

DateTime LiveEventSetting::EndDate() const
{
    return ReadDate(end);
}

std::string LiveEventSetting::ToString() const
{
    constexpr const char* Pattern = "MM/dd/yyyy HH:mm:ss";
    return fmt::format("name: {}, init:{}, start:{}, end:{}", name, InitDate().Write(Pattern), StartDate().Write(Pattern),
                       EndDate().Write(Pattern));
}

LiveEvent* LiveEventTrigger::Record() const
{
    return Collection::GameData()->LiveEvents.Get(name);
}

LiveEventState LiveEventTrigger::GetState() const
{
    using enum LiveEventState;
    const LiveEvent* record = Record();
    if (!record || !Hourglass::IsEnforced() || !HasConditions()) return None;
    const DateTime now = Hourglass::ProjectedNow(), init = entry ? entry->InitDate() : record->Start;
    if (init <= now && now <= record->Start) return Waiting;
    if (init <= now && now < record->End) return Active;
    return now > record->End ? Ended : None;
}

bool LiveEventTrigger::IsAvailable() const
{
    const LiveEventState state = GetState();
    return entry && (state == LiveEventState::Waiting || state == LiveEventState::Active);
}

bool LiveEventTrigger::HasBegun() const
{
    return GetState() == LiveEventState::Active && Record()->SeenIntroStory && !IsIntroUnread();
}

bool LiveEventTrigger::IsIntroUnread() const
{
    return intro.Story && Collection::GameData()->Stories.Get(intro.Story);
}

bool LiveEventTrigger::IsAnnounced() const
{
    const DateTime now = Hourglass::ProjectedNow();
    return entry && entry->InitDate() <= now && (staysOpen || now < entry->EndDate());
}

void LiveEventTrigger::Refresh()
{
    if (entry)
    {
        LiveEvent* record = Record();
        if (!record)
        {
            record = New<LiveEvent>();
            record->Name = entry->name;
            Collection::TryAddLiveEvent(name, record);
        }
        record->Start = entry->StartDate();
        record->End = entry->EndDate();
        const bool isNoted = !record->Reset.IsAbsent() && record->Reset == entry->reset;
        if (!isNoted && IsAnnounced() && Hourglass::IsEnforced()) FollowReset();
    }
    if (Record()) SwitchState(GetState());
}

// A clock that is a year ahead begins next year's season. When it is right again, this year's goes on.
void LiveEventTrigger::FollowReset()
{
    LiveEvent* record = Record();
    if (record->Before.IsAbsent() || record->Before != entry->reset)
    {
        const Text last = record->SeenIntroStory && !IsIntroUnread() ? record->Reset : Text();
        OnReset(entry->reset);
        record->Before = last;
        return;
    }
    BeginAnew(std::exchange(record->Before, Text()));
    record->SeenIntroStory = true;
    Forget(intro);
}

void LiveEventTrigger::SwitchState(LiveEventState state)
{
    LiveEvent* record = Record();
    const bool isNew = record->State != state;
    record->State = state;
    if (state == LiveEventState::Ended && !staysOpen && Forget(intro)) // who hasn't read how it began needn't hear how it ended either
    {
        Forget(fail);
        record->SeenIntroStory = false;
    }
    UpdateState();
    LiveEvents::OnUpdate.Raise(*this);
    if (isNew && state == LiveEventState::Active) OnEventActive();
    if (isNew && state == LiveEventState::Ended) OnEventEnded();
}

void LiveEventTrigger::BeginAnew(std::string_view reset) const
{
    LiveEvent* record = Record();
    record->Reset = Text(reset);
    record->State = LiveEventState::None;
}

bool LiveEventTrigger::HasConditions() const
{
    return IsFound(unlockLocationId);
}

bool LiveEventTrigger::DisplayCondition() const
{
    return !*displayLocationId || IsFound(displayLocationId);
}

std::string LiveEventTrigger::GetConditionsText() const
{
    return ExploreFirst(unlockLocationId);
}

// ---- For the seasons ----

void LiveEventTrigger::OnEventActive()
{
    if (!Record()->SeenIntroStory) Record()->SeenIntroStory = Tell(intro);
}

void LiveEventTrigger::OnEventEnded()
{
    LiveEvent& record = *Record();
    if (IsComplete())
        record.SeenOutroStory = true;
    else if (record.SeenIntroStory && !record.SeenOutroStory)
        record.SeenOutroStory = Tell(fail);
}

void LiveEventTrigger::Decorate(const char* look, bool isActive)
{
    if (isActive && Collection::Flavor.empty()) Collection::Flavor = look;
    if (!isActive && Collection::Flavor == look) Collection::Flavor.clear();
}

void LiveEventTrigger::Blacklist(bool isClosed) const
{
    for (const char* id : locations)
    {
        Data::Base* object = Collection::GetObject(id);
        LockExtension::Blacklist(object, isClosed);
        if (auto* place = As<Data::Location>(object); place && isClosed) Work::Cancel(place);
    }
}

bool LiveEventTrigger::Tell(const Telling& telling, bool ignoreInterupt)
{
    auto* place = Collection::GetObject<Data::Location>(telling.Place);
    if (place) Stories::CreateStory(telling.Story, place, {}, 1, ignoreInterupt);
    return place;
}

bool LiveEventTrigger::Forget(const Telling& telling)
{
    if (!telling.Story || !Collection::RemoveStory(telling.Story)) return false;
    LocationExtension::RemoveStory(Collection::GetObject<Data::Location>(telling.Place), telling.Story);
    return true;
}

bool LiveEventTrigger::IsFound(std::string_view place)
{
    return LocationExtension::IsFound(Collection::GetObject<Data::Explore>(place));
}

}
