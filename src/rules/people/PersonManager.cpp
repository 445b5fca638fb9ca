#include "rules/people/PersonManager.h"

#include "content/records/Assignment.h"
#include "content/records/Equipment.h"
#include "content/records/people/Mech.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/helpers/LockExtension.h"
#include "rules/work/Work.h"

#include <unordered_map>

namespace ThornwakeIsland::Logic::PersonManager
{

using Data::Mech;
using Data::Person;

static std::unordered_map<const Person*, std::vector<ChangeTransition>> transitions;

void AddPersonChangeTransition(const Person* person, const Data::Change& from, const Data::Change& to, ChangeTransitionType type)
{
    if (transitions.empty())
    {
        Data::Collection::OnBeforeLoaded.Remove(&Unload); // they are people of this game
        Data::Collection::OnBeforeLoaded.Add(&Unload);
    }
    transitions[person].push_back({type, from, to});
}

std::vector<ChangeTransition> GetChangeTransitions(const Person* person, bool remove)
{
    auto found = transitions.find(person);
    if (found == transitions.end()) return {};
    std::vector<ChangeTransition> steps = found->second;
    if (remove) transitions.erase(found);
    return steps;
}

void Unload()
{
    transitions.clear();
}

// The work goes on as if nothing had happened.
static void TakeOverWork(Person* from, Person* to)
{
    Data::Assignment* work = std::exchange(from->Assignment, nullptr);
    if (!work) return;
    if (to->Assignment) Work::Remove(to->Assignment->Location, to, false); // nobody can be in two places
    work->People.Remove(from);
    work->TimeStamps.Remove(from);
    work->People.Add(to);
    to->Assignment = work;
}

static void TakeOverMech(Mech* from, Mech* to)
{
    std::vector<Person*> crew = from->Crew.Items();
    PersonExtension::Exit(from);
    for (Data::Item* item : from->Items) PersonExtension::EquipItem(to, item);
    PersonExtension::Calculate(to);
    if (!crew.empty()) PersonExtension::Enter(to, crew);
}

static void TakeOverEquipment(Person* from, Person* to)
{
    if (!from->Equipment) return;
    if (from->Equipment->Hat)
    {
        Data::Hat* hat = PersonExtension::Equip(from, static_cast<Data::Hat*>(nullptr));
        if (to->Equipment && to->Equipment->CanEquipHat) PersonExtension::Equip(to, hat);
    }
    if (from->Equipment->Tool)
    {
        Data::Tool* tool = PersonExtension::Equip(from, static_cast<Data::Tool*>(nullptr));
        if (to->Equipment && to->Equipment->CanEquipTool) PersonExtension::Equip(to, tool);
    }
}

void Upgrade(Person* from, Person* to)
{
    TakeOverWork(from, to);
    Show::Places(Dial::Labor);
    for (Mech* mech : Data::Collection::GetGroup<Mech>("person"))
    {
        if (!mech->Crew.Remove(from)) continue;
        mech->Crew.Add(to);
        PersonExtension::Calculate(mech);
    }
    if (Is<Mech>(from) && Is<Mech>(to)) return TakeOverMech(As<Mech>(from), As<Mech>(to));
    PersonExtension::Lock(from); // first: who heals has left the bed to the other one, and must not fall again
    TakeOverEquipment(from, to);
    LockExtension::Unlock(to);
}

}
