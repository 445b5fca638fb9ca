/*
 * Decides when tutorial steps about bringing people to places are done, and what to point at until
 * then. The end conditions look the record up by id at each call and read its state, such as
 * amounts or work in progress. The hints pair the handle of the dial that shows the place with the
 * step's message, or stay empty when nothing can be done now. Exploring and the fall build on
 * DragPart, through its end condition or its hint.
 */
#include "tutorial/DragParts.h"

#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/store/Collection.h"
#include "engine/draw/Canvas.h"
#include "island/forage/ForageDialView.h"
#include "island/labor/LaborDialView.h"
#include "island/map/ExploreMapView.h"
#include "island/people/PeopleView.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "tutorial/TapParts.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/DialHandles.h"
#include "ui/stats/PersonSlotStatView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Logic::BaseExtension::IsEmpty;
using Logic::BaseExtension::IsFull;
using Logic::LocationExtension::IsBusyWorking;

static AnyDialView* DialOf(const Data::Location* place)
{
    return place ? GameMember::DialAt(Logic::DialOf(place)) : nullptr;
}

// Where cards are dragged to, once the dial shows the place.
static const Engine::Node* HandleOf(const Data::Location* place)
{
    AnyDialView* dial = DialOf(place);
    BasicHandleView* handle = dial ? dial->HandleView() : nullptr;
    // The dial may hold another place than the one asked for; its handle would then be the wrong
    // target, so the answer is null.
    return handle && handle->Model() == place ? handle->AnimationTarget() : nullptr;
}

Data::Location* DragPart::Place() const
{
    return Collection::GetObject<Data::Location>(tutorialActionId);
}

bool DragPart::CheckEndCondition()
{
    const Data::Location* place = Place();
    if (IsGone(place, tutorialActionId)) return true;
    const auto* site = As<Data::Explore>(place);
    // A search is measured by what it has discovered, other places by their own amount. No amount
    // at all counts as done.
    const Data::Amount* amount = site && site->Discover ? site->Discover->Amount : place->Amount;
    return !amount || IsFull(amount);
}

// The person whose card can be taken; null as well while the cards are away.
static const Data::Person* WhoIsFree()
{
    const PeopleView* people = GameMember::Find<PeopleView>();
    return people && people->CurrentView() && people->canvas->Enabled() ? people->CurrentModel() : nullptr;
}

TutorialHint DragPart::Hint()
{
    const Data::Location* place = Place();
    if (!place || IsBusyWorking(place) || !WhoIsFree()) return {};
    return {HandleOf(place), true, messageTranslationId};
}

// ---- Each where they are best ----

static bool IsGatherer(const Data::Person* person)
{
    auto skill = [&](Data::SkillType type)
    {
        const Data::Skill* found = Logic::PersonExtension::FindSkill(person, type);
        return found ? found->Current() : 0;
    };
    // A missing skill counts as 0, and a tie goes to exploring: Forage 2 against Explore 2 is no
    // gatherer. The null check comes first because the lambda passes person on unchecked.
    return person && skill(Data::SkillType::Forage) > skill(Data::SkillType::Explore);
}

void SpreadWorkforceTutorialPart::Begin()
{
    if (PeopleView* people = GameMember::Find<PeopleView>()) people->CycleTo(Collection::GetObject<Data::Person>("person_robert"));
}

bool SpreadWorkforceTutorialPart::CanDeploy(const Data::Location* location, const Data::Person* person) const
{
    // No location is always allowed; a null person is treated as an explorer.
    return !location || (IsGatherer(person) ? Is<Data::Forage>(location) : Is<Data::Explore>(location));
}

bool SpreadWorkforceTutorialPart::CheckEndCondition()
{
    const Data::Location* place = Place();
    // Ends with the first progress, where DragPart waits for a full amount.
    return IsGone(place, tutorialActionId) || !place->Amount || !IsEmpty(place->Amount);
}

TutorialHint SpreadWorkforceTutorialPart::Hint()
{
    const Data::Person* person = WhoIsFree();
    if (!person) return {};
    const Data::Location* place = Place();
    // Explorers are pointed to the place the map is set to, not to the part's own. Without a map
    // the target is null.
    if (!IsGatherer(person)) place = GameMember::Find<ExploreMapView>() ? GameMember::Find<ExploreMapView>()->CurrentModel() : nullptr;
    return {HandleOf(place), true, messageTranslationId};
}

// ---- Exploring ----

bool ExploreTutorialPart::CheckEndCondition()
{
    if (DragPart::CheckEndCondition()) return true;
    if (completeOnStartExplore) return IsBusyWorking(Place());
    // Needs an Explore with a Discover. Without completeOnFinishExplore the first discovery ends
    // the part; with it, that is left to DragPart's check for a full amount.
    return !completeOnFinishExplore && !IsEmpty(As<Data::Explore>(Place())->Discover->Amount);
}

bool LastWayUpPart::CheckEndCondition()
{
    if (DragPart::CheckEndCondition()) return true;
    const Data::Location* place = Place();
    const Data::Amount& found = *As<Data::Explore>(place)->Discover->Amount;
    // Ends while the work is still going on, if it will suffice: with Max 10 and 7 found, a skill
    // of 3 is enough, 2 is not.
    return IsBusyWorking(place) && found.Current() + Logic::LocationExtension::SkillAtWork(place, Data::SkillType::Explore) >= found.Max;
}

// ---- A fall ----

bool KillPersonPart::CheckEndCondition()
{
    const auto* person = Collection::GetObject<Data::Person>(id);
    // A sealed person does not count as dead here, whatever IsDead says.
    return IsGone(person, id) || (!Logic::LockExtension::IsSealed(person) && Logic::PersonExtension::IsDead(person));
}

// The seat of a person who has gone to a workshop, for hours: a tap on it calls them back.
static const Engine::Node* SeatOf(std::string_view person)
{
    const LaborDialView* workshops = GameMember::Find<LaborDialView>();
    if (!workshops) return nullptr;
    for (const PersonSlotStatView* seat : workshops->HandleView()->Object->AllBelow<PersonSlotStatView>())
        if (seat->Model() && seat->Model()->Id == person) return seat->button->Object;
    return nullptr;
}

// A player who has looked around on the map is led back to the place first.
TutorialHint KillPersonPart::Hint()
{
    const Data::Location* place = Place();
    const ExploreMapView* map = GameMember::Find<ExploreMapView>();
    const bool isOnMap = map && map->IsOpen();
    if (!place || IsBusyWorking(place) || (!isOnMap && GameNavigation::Count())) return {};
    // Holds for a closed map too, as long as it is set to another place.
    if (map && map->CurrentModel() != place) return SelectExploreTutorialPart(tutorialActionId, 0, 0).Hint();
    if (isOnMap) return {};
    const Data::Person* free = WhoIsFree();
    if (!free) return {SeatOf(id)};
    const Data::Location* spot = GameMember::Find<ForageDialView>() ? GameMember::Find<ForageDialView>()->CurrentModel() : nullptr;
    // The person in question goes to the place itself. Anyone else is pointed to the forage place
    // if it is there and idle, and otherwise gets the same hint.
    if (free->Id == id || !spot || IsBusyWorking(spot)) return DragPart::Hint();
    return {HandleOf(spot), true, messageTranslationId};
}

}
