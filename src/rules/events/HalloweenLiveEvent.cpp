#include "rules/events/HalloweenLiveEvent.h"

#include "content/records/items/Item.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/events/EventMarks.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/wants/Wants.h"
#include "rules/work/Work.h"

#include <algorithm>

namespace ThornwakeIsland::Logic
{

using Data::Collection;
using Data::Explore;
using Data::LiveEventState;

namespace
{

constexpr const char *Graveyard = "explore_graveyard", *Timber = "explore_timber", *Columns = "explore_columns";

void Retire(std::string_view chapter)
{
    for (Data::Want* want : EventMarks::WantsOf(chapter))
    {
        want->Amount->Unlimited = false;
        want->Amount->RawCurrent = 0;
        const int number = *Wants::GetWantId(want);
        Wants::RemoveTriggers({&number, 1});
    }
}

// Lets its stories be told again. One that never ends keeps its whole chapter as it is.
void Rearm(std::string_view chapter)
{
    const std::vector<Data::Want*> wants = EventMarks::WantsOf(chapter);
    if (std::ranges::any_of(wants, [](const Data::Want* want) { return want->Amount->Unlimited; })) return;
    for (const Data::Want* want : wants) Wants::ResetWant(want->Id);
}

void Open(const char* place)
{
    if (auto* site = Collection::GetObject<Explore>(place)) LocationExtension::Unlock(site);
}

void Close(const char* place)
{
    if (auto* site = Collection::GetObject<Explore>(place)) LocationExtension::Lock(site);
}

bool IsClosed(const char* place)
{
    return LockExtension::IsLocked(Collection::GetObject(place));
}

void ForgetStories(const char* place)
{
    auto* site = Collection::GetObject<Explore>(place);
    if (!site) return;
    for (Data::Story* story : List(site->Stories)) Collection::RemoveStory(story->Id);
    site->Stories.Clear();
}

bool Has(const char* part)
{
    return ItemExtension::Available(Collection::GetObject<Data::Item>(part)) > 0;
}

}

HalloweenLiveEvent::HalloweenLiveEvent() : LiveEventTrigger("halloween")
{
    locations = {Graveyard, Timber, Columns};
    intro = {"story_halloween_intro", "explore_meadow"};
    fail = {"story_halloween_fail", "explore_meadow"};
    unlockLocationId = "explore_meadow";
}

bool HalloweenLiveEvent::HaveUn() const
{
    const Data::Base* passenger = Collection::GetObject("person_ghost");
    return passenger && !LockExtension::IsSealed(passenger);
}

void HalloweenLiveEvent::UpdateState()
{
    const bool isActive = Record()->State == LiveEventState::Active;
    Decorate(TAG, isActive);
    Blacklist(!isActive);
}

void HalloweenLiveEvent::OnEventActive()
{
    if (!Record()->SeenIntroStory)
        Record()->SeenIntroStory = Tell(intro, true);
    else if (HasBegun() && std::ranges::all_of(locations, &IsClosed)) // it had ended by a wrong date
        Open(IsComplete() || !Has("part_bat_wing") ? Graveyard : !Has("part_lizard_eye") ? Timber : !Has("part_frog_leg") ? Columns : "");
}

void HalloweenLiveEvent::OnEventEnded()
{
    for (const char* place : locations)
    {
        auto* site = Collection::GetObject<Explore>(place);
        if (IsComplete() && LocationExtension::IsOccupied(site)) Work::Cancel(site);
        Close(place);
    }
    Data::LiveEvent& record = *Record();
    if (!IsComplete() && record.SeenIntroStory && !record.SeenOutroStory) record.SeenOutroStory = Tell(fail, true);
}

void HalloweenLiveEvent::OnReset(std::string_view reset)
{
    if (reset.empty()) return;
    if (IsComplete())
        BeginAfterRitual();
    else
        BeginStory();
    BeginAnew(reset);
}

// The queue is back, and wants return matches.
void HalloweenLiveEvent::BeginAfterRitual() const
{
    Record()->SeenIntroStory = Record()->SeenOutroStory = true;
    auto* graveyard = Collection::GetObject<Explore>(Graveyard);
    if (!graveyard) return;
    Close(Timber);
    Close(Columns);
    Open(Graveyard);
    for (std::string_view chapter : {EventMarks::Graveyard, EventMarks::Columns, EventMarks::Timber}) Retire(chapter);
    Rearm(EventMarks::Rematch);
    graveyard->Memory = {Text("halloween_done")};
    ForgetStories(Graveyard);
}

// Goes on behind the last thing that was found.
void HalloweenLiveEvent::BeginStory() const
{
    bool& isKnown = Record()->SeenIntroStory;
    isKnown = true;
    for (const char* place : locations) ForgetStories(place);
    const bool hasWing = Has("part_bat_wing"), hasEye = hasWing && Has("part_lizard_eye"), hasLeg = hasEye && Has("part_frog_leg");
    if (hasWing)
    {
        Retire(EventMarks::Graveyard);
        Close(Graveyard);
    }
    else
    {
        const auto* graveyard = Collection::GetObject<Explore>(Graveyard);
        isKnown = graveyard && !graveyard->Memory.IsEmpty();
        isKnown ? Open(Graveyard) : Close(Graveyard);
        Rearm(EventMarks::Graveyard);
    }

    if (hasEye)
        Retire(EventMarks::Timber);
    else
        Rearm(EventMarks::Timber);
    if (hasWing && !hasEye) Open(Timber);

    if (hasLeg)
        Retire(EventMarks::Columns);
    else
        Rearm(EventMarks::Columns);
    if (hasEye && !hasLeg) Open(Columns);
    Rearm(EventMarks::Rematch);
    Rearm(EventMarks::Ritual);
}

}
