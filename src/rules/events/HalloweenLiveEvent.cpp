#include "rules/events/HalloweenLiveEvent.h"

#include "content/records/items/Item.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/work/Work.h"

#include <algorithm>
#include <span>

namespace ThornwakeIsland::Logic
{

using Data::Collection;
using Data::Explore;
using Data::LiveEventState;

namespace
{

constexpr const char *Graveyard = "explore_graveyard", *Timber = "explore_timber", *Columns = "explore_columns";

// The wants that tell the stories of each place.
using Wants = std::span<const char* const>;
constexpr const char* GraveyardStories[] = {"bridge",
                                            "bridge_return",
                                            "cliff",
                                            "cliff_return",
                                            "graveyard",
                                            "graveyard_chest",
                                            "graveyard_chest_return",
                                            "graveyard_chest_opened",
                                            "graveyard_return",
                                            "graveyard_zombie"};
constexpr const char* TimberStories[] = {
    "timber_battle",        "timber_cackling",    "timber_captured",  "timber_captured_return",  "timber_finish",
    "timber_finish_return", "timber_intro",       "timber_iron_lock", "timber_iron_lock_return", "timber_listen",
    "timber_lock",          "timber_lock_return", "timber_owl",       "timber_puppets"};
constexpr const char* ColumnsStories[] = {
    "columns_cathedral_1", "columns_cathedral_1_return", "columns_cathedral_2", "columns_cathedral_2_return", "columns_cathedral_3",
    "columns_door",        "columns_door_return",        "columns_intro"};
constexpr const char* ReturnMatch[] = {"random_zombie_fight"};
constexpr const char* Ritual[] = {"summoning_ritual"};

Data::Want* WantOf(const char* story)
{
    return Collection::GetWant("create_story_halloween_" + std::string(story));
}

void Retire(Wants stories)
{
    for (const char* story : stories)
        if (Data::Want* want = WantOf(story))
        {
            want->Amount->Unlimited = false;
            want->Amount->RawCurrent = 0;
            const int number = *Collection::GetWantId(want);
            Collection::RemoveTriggers({&number, 1});
        }
}

// Lets them be told again. One that never ends keeps its whole list as it is.
void Rearm(Wants stories)
{
    auto isUnlimited = [](const char* story)
    {
        const Data::Want* want = WantOf(story);
        return want && want->Amount->Unlimited;
    };
    if (std::ranges::any_of(stories, isUnlimited)) return;
    for (const char* story : stories)
        if (const Data::Want* want = WantOf(story)) Collection::ResetWant(want->Id);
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
    else if (std::ranges::all_of(locations, &IsClosed)) // it had ended by a wrong date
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
    for (Wants stories : {Wants(GraveyardStories), Wants(ColumnsStories), Wants(TimberStories)}) Retire(stories);
    Rearm(ReturnMatch);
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
        Retire(GraveyardStories);
        Close(Graveyard);
    }
    else
    {
        const auto* graveyard = Collection::GetObject<Explore>(Graveyard);
        isKnown = graveyard && !graveyard->Memory.IsEmpty();
        if (isKnown) Open(Graveyard);
        Rearm(GraveyardStories);
    }

    if (hasEye)
        Retire(TimberStories);
    else
        Rearm(TimberStories);
    if (hasWing && !hasEye) Open(Timber);

    if (hasLeg)
        Retire(ColumnsStories);
    else
        Rearm(ColumnsStories);
    if (hasEye && !hasLeg) Open(Columns);
    Rearm(ReturnMatch);
    Rearm(Ritual);
}

}
