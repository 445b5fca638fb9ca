#pragma once

#include "content/records/Assignment.h"
#include "engine/core/Event.h"

#include <vector>

// The engine behind all work. Nobody else makes, starts, ends or takes away assignments. Timed work runs once and is then
// dissolved; labour never ends and settles what it made at every tick. What work yields, its managers know: they listen.
//
//     timed work    Add → Queue → Send → Working → tick by tick → OnAssignmentComplete → dissolved
//     labour        AddPermanent → every tick: OnAssignmentComplete → RemovePermanent
namespace ThornwakeIsland::Logic::Work
{

using People = std::vector<Data::Person*>;

// Raised in the middle of what is told here. Who comes or goes alone does so silently while a game is being installed.
extern Engine::Event<Data::Assignment*> OnAssignmentComplete; // still whole: start and end, people, place
extern Engine::Event<Data::Assignment*> OnAssignmentAdd;      // the game has it from now on …
extern Engine::Event<Data::Assignment*> OnAssignmentRemove;   // … and no longer
extern Engine::Event<const People&> OnPeopleRemove;
extern Engine::Event<const People&> OnPeopleAdd;

Data::Assignment* Find(const Data::Assignment* assignment); // the same when the game has it, else null
Data::Assignment* Find(const Data::Location* location);

// Puts somebody to work at a place, paying its price first when it is still open. Work under way there waits anew.
void Add(Data::Location* location, Data::Person* person, bool notify = true);
void Add(Data::Assignment* assignment, bool forceWorking = false); // one that was made elsewhere; forced, it is under way at once

// Takes one person off a place, which keeps its work, or dissolves the work of a whole place.
void Remove(Data::Location* location, Data::Person* person, bool notify = true);
void Remove(Data::Assignment* assignment);

// Labour places have their assignment for as long as they are open.
void AddPermanent(Data::Location* location);
void RemovePermanent(Data::Location* location); // sends its people home

// Starts work that waits. Labour runs by itself.
void Begin(Data::Assignment* assignment);
void Send(Data::Assignment* assignment);
void Send(Data::Location* location);
void SendAll();

// One step of everything: once a second while playing, and right for any time since the step before.
void Tick();
void TickAssignment(Data::Assignment* assignment);

void End(Data::Assignment* assignment);    // with its results
void Cancel(Data::Assignment* assignment); // without
void Cancel(Data::Location* location);
void Rush(Data::Location* location); // ends at the next tick

// Lets all labour count from now: time away is paid by the offline production alone.
void InitLabor();

// A labourer produces for some hours after coming; while the game runs, a window that has passed is renewed at the next tick.
// Asking for the start of a window that nobody noted begins it now.
DateTime WorkStart(Data::Person* person);
DateTime WorkEnd(Data::Person* person);
bool IsProducing(Data::Person* person, DateTime time);
void ResetTimer(Data::Assignment* assignment, bool force = false);
void ResetAllTimers(bool force = true);

// Whether place, people and work point at each other as they should.
bool Verify(const Data::Assignment* assignment);
bool Verify(const Data::Location* location);
bool Verify(const Data::Person* person);

}
