#include "rules/work/Work.h"

#include "content/records/people/Person.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/Installation.h"
#include "rules/managers/LaborManager.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"

namespace ThornwakeIsland::Logic::Work
{

using Data::Assignment;
using Data::AssignmentState;
using Data::AssignmentType;
using Data::Collection;
using Data::Installation;
using Data::Hourglass::ProjectedNow;

Engine::Event<Assignment*> OnAssignmentComplete;
Engine::Event<Assignment*> OnAssignmentAdd;
Engine::Event<Assignment*> OnAssignmentRemove;
Engine::Event<const People&> OnPeopleRemove;
Engine::Event<const People&> OnPeopleAdd;

Assignment* Find(const Assignment* assignment)
{
    auto* listed = const_cast<Assignment*>(assignment);
    return Collection::Assignments().Contains(listed) ? listed : nullptr;
}

Assignment* Find(const Data::Location* location)
{
    for (Assignment* assignment : Collection::Assignments())
        if (assignment->Location == location) return assignment;
    return nullptr;
}

static Assignment* Make(Data::Location* location, AssignmentType type)
{
    auto* assignment = New<Assignment>();
    assignment->Type = type;
    assignment->Location = location;
    location->Assignment = assignment;
    return assignment;
}

void Add(Assignment* assignment, bool forceWorking)
{
    if (Find(assignment)) return;
    Collection::Assignments().Add(assignment);
    if (forceWorking) assignment->State = AssignmentState::Working;
    if (!Installation::IsLoading()) OnAssignmentAdd.Raise(assignment);
}

static void TakeOut(Assignment* assignment)
{
    if (Collection::Assignments().Remove(assignment) && !Installation::IsLoading()) OnAssignmentRemove.Raise(assignment);
}

void Add(Data::Location* location, Data::Person* person, bool notify)
{
    Assignment* assignment = Find(location);
    if (!assignment) assignment = Make(location, AssignmentType::Duration);
    assignment->State = AssignmentState::Queue;
    person->Assignment = assignment;
    person->ToLocation = location;
    if (!assignment->People.Contains(person))
    {
        assignment->People.Add(person);
        assignment->TimeStamps.Add(person, ProjectedNow()); // keeps one that is there
    }
    if (!LocationExtension::IsPayed(location)) LocationExtension::Pay(location);
    Add(assignment);
    if (notify && !Installation::IsLoading()) OnPeopleAdd.Raise({person});
}

void Remove(Data::Location* location, Data::Person* person, bool notify)
{
    if (!location) return Remove(person->Assignment);
    Assignment* assignment = Find(location);
    if (!assignment) return;
    if (assignment->People.Remove(person)) assignment->TimeStamps.Remove(person);
    person->FromLocation = location;
    person->Assignment = nullptr;
    if (!assignment->People.IsAbsent() && assignment->People.IsEmpty()) assignment->State = AssignmentState::None;
    if (!notify || Installation::IsLoading()) return;
    OnPeopleRemove.Raise({person});
    Show::Places(DialOf(location));
}

// Sends everybody home. Who has gone elsewhere meanwhile, to heal for example, stays there.
static void Release(Assignment* assignment)
{
    People people = assignment->People.Items();
    for (Data::Person* person : people)
    {
        if (person->Assignment != assignment) continue;
        person->FromLocation = assignment->Location;
        person->Assignment = nullptr;
    }
    assignment->People.Clear();
    assignment->TimeStamps = nullptr;
    OnPeopleRemove.Raise(people);
}

void Remove(Assignment* assignment)
{
    if (!assignment) return;
    if (assignment->Location && assignment->Location->Assignment == assignment) assignment->Location->Assignment = nullptr;
    if (!assignment->People.IsAbsent()) Release(assignment);
    assignment->State = AssignmentState::None;
    TakeOut(assignment);
}

void AddPermanent(Data::Location* location)
{
    if (Assignment* found = Find(location))
    {
        if (found->Type == AssignmentType::Permanent) return;
        found->Type = AssignmentType::Permanent; // a saved game may have another kind, which ends and makes nothing
        return Begin(found);
    }
    Assignment* assignment = Make(location, AssignmentType::Permanent);
    assignment->Start = ProjectedNow();
    assignment->People.Clear();
    Collection::Assignments().Add(assignment);
    OnAssignmentAdd.Raise(assignment); // also while a game is being installed
}

void RemovePermanent(Data::Location* location)
{
    Assignment* assignment = Find(location);
    if (!assignment) return;
    if (!assignment->People.IsEmpty()) Release(assignment);
    location->Assignment = nullptr;
    assignment->Location = nullptr;
    TakeOut(assignment);
}

void Begin(Assignment* assignment)
{
    if (assignment->Type == AssignmentType::Permanent)
    {
        assignment->Start = ProjectedNow();
        return;
    }
    if (assignment->State != AssignmentState::Queue) return;
    bool takesNoTime = LocationExtension::HasConsumables(As<Data::Forage>(assignment->Location));
    assignment->Start = assignment->End = ProjectedNow();
    if (!takesNoTime) assignment->End = assignment->Start + DurationExtension::ProjectedDuration(assignment->Location);
    assignment->Progress = 0;
    assignment->State = AssignmentState::Working;
}

void Send(Assignment* assignment)
{
    if (assignment->Type == AssignmentType::Duration) Begin(assignment);
}

void Send(Data::Location* location)
{
    if (Assignment* assignment = Find(location)) Send(assignment);
}

void SendAll()
{
    for (Assignment* assignment : Collection::Assignments()) Send(assignment);
}

void Tick()
{
    LaborManager::Tick();
    static std::vector<Assignment*> memory; // used again, so that a tick needs no new one
    std::vector<Assignment*> listed = std::exchange(memory, {});
    listed = Collection::Assignments().Items();
    for (auto each = listed.rbegin(); each != listed.rend(); ++each)
        if (Find(*each)) TickAssignment(*each); // what ended before may have taken this one away
    memory = std::move(listed);
}

static bool IsProducer(const Assignment* assignment)
{
    auto* labor = As<Data::Labor>(assignment->Location);
    return labor && LocationExtension::HasProduction(labor);
}

void TickAssignment(Assignment* assignment)
{
    if (LockExtension::IsLocked(assignment->Location)) return Cancel(assignment);
    if (assignment->Type == AssignmentType::Permanent)
    {
        assignment->End = ProjectedNow();
        End(assignment); // first: the machine may have slept, and what was made before a window's end counts
        ResetTimer(assignment);
    }
    else if (assignment->State == AssignmentState::Working)
    {
        double progress = BaseExtension::Progress(assignment);
        BaseExtension::Progress(assignment, progress);
        if (progress >= 1) End(assignment);
    }
}

void End(Assignment* assignment)
{
    if (!assignment) return;
    OnAssignmentComplete.Raise(assignment); // a listener that fails is logged, and the work ends all the same
    Cancel(assignment);                     // what is left to be done is the same
}

void Cancel(Assignment* assignment)
{
    if (!assignment) return;
    if (assignment->Type == AssignmentType::Permanent)
        Begin(assignment);
    else
        Remove(assignment);
}

void Cancel(Data::Location* location)
{
    Cancel(Find(location));
}

void Rush(Data::Location* location)
{
    if (Assignment* assignment = Find(location)) BaseExtension::Progress(assignment, 1);
}

void InitLabor()
{
    for (Assignment* assignment : Collection::Assignments())
        if (assignment->Type == AssignmentType::Permanent) assignment->Start = assignment->End = ProjectedNow();
}

DateTime WorkStart(Data::Person* person)
{
    if (!person->Assignment) return ProjectedNow();
    auto& stamps = person->Assignment->TimeStamps;
    if (const DateTime* start = stamps.Find(person)) return *start;
    DateTime now = ProjectedNow();
    stamps.Add(person, now);
    return now;
}

DateTime WorkEnd(Data::Person* person)
{
    return WorkStart(person) + TimeSpan::FromSeconds(GlobalSettings::GetValue(GlobalSettings::LABOR_MAX_DURATION));
}

bool IsProducing(Data::Person* person, DateTime time)
{
    return person->Assignment && WorkStart(person) <= time && time < WorkEnd(person);
}

void ResetTimer(Assignment* assignment, bool force)
{
    if (!IsProducer(assignment)) return;
    DateTime now = ProjectedNow();
    for (int i = assignment->People.Count() - 1; i >= 0; --i)
    {
        Data::Person* person = assignment->People[i];
        if (!force && IsProducing(person, now)) continue;
        Remove(assignment->Location, person, false);
        Add(assignment->Location, person, false); // comes last, with a new window
    }
}

void ResetAllTimers(bool force)
{
    auto& listed = Collection::Assignments();
    for (int i = listed.Count() - 1; i >= 0; --i) ResetTimer(listed[i], force);
}

bool Verify(const Assignment* assignment)
{
    if (!Find(assignment) || !assignment->Location || assignment->Location->Assignment != assignment) return false;
    if (assignment->Type == AssignmentType::Permanent) return true;
    return !assignment->People.IsEmpty() &&
           std::ranges::all_of(assignment->People, [&](auto* person) { return person->Assignment == assignment; });
}

bool Verify(const Data::Location* location)
{
    return location->Assignment && Verify(location->Assignment);
}

bool Verify(const Data::Person* person)
{
    return !LockExtension::IsLocked(person) && person->Assignment && Verify(person->Assignment) &&
           person->Assignment->People.Contains(const_cast<Data::Person*>(person));
}

}
