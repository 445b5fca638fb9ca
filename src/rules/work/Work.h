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

// These are raised while the change is under way. While a game is being installed, nobody hears who comes and goes.
extern Engine::Event<Data::Assignment*> OnAssignmentComplete; // a run has ended; the assignment still knows its people, place and times
extern Engine::Event<Data::Assignment*> OnAssignmentAdd;      // it belongs to the game from now on
extern Engine::Event<Data::Assignment*> OnAssignmentRemove;   // it no longer does
extern Engine::Event<const People&> OnPeopleRemove;
extern Engine::Event<const People&> OnPeopleAdd;

Data::Assignment* Find(const Data::Assignment* assignment); // the assignment itself when it belongs to the game, else null
Data::Assignment* Find(const Data::Location* location);

// Puts somebody to work at a place, and pays the place's price if that is still to be paid. If work was under way there, all its people
// wait to be sent off anew.
void Add(Data::Location* location, Data::Person* person, bool notify = true);

// Takes over an assignment that was made elsewhere. With forceWorking it is under way at once.
void Add(Data::Assignment* assignment, bool forceWorking = false);

// Takes one person off a place, where the others go on working; or everybody, which ends the work there.
void Remove(Data::Location* location, Data::Person* person, bool notify = true);
void Remove(Data::Assignment* assignment);

// Labour places have their assignment for as long as they are open.
void AddPermanent(Data::Location* location);
void RemovePermanent(Data::Location* location); // sends its people home

// Sends off all who wait to start. Labour starts by itself.
void Begin(Data::Assignment* assignment);
void Send(Data::Assignment* assignment);
void Send(Data::Location* location);
void SendAll();

// Moves all work on to the present. It is called once a second while the game is played, and may also be called after any longer time.
void Tick();
void TickAssignment(Data::Assignment* assignment);

void End(Data::Assignment* assignment);    // and gives its results
void Cancel(Data::Assignment* assignment); // without results
void Cancel(Data::Location* location);
void Rush(Data::Location* location); // the work there ends at the next tick

// Begins to count all labour from now on. The time in which nobody played is paid by LaborManager alone.
void InitLabor();

// A labourer produces for some hours after coming; while the game runs, a window that has passed is renewed at the next tick.
// Asking for the start of a window that nobody noted begins it now.
DateTime WorkStart(Data::Person* person);
DateTime WorkEnd(Data::Person* person);
bool IsProducing(Data::Person* person, DateTime time);
void ResetTimer(Data::Assignment* assignment, bool force = false);
void ResetAllTimers(bool force = true);

// Whether the assignment, its place and its people all name each other.
bool Verify(const Data::Assignment* assignment);
bool Verify(const Data::Location* location);
bool Verify(const Data::Person* person);

}
