#pragma once

#include "content/records/Amount.h"
#include "engine/core/Component.h"
#include "rules/managers/Refusal.h"
#include "rules/work/Work.h"

#include <optional>
#include <utility>
#include <vector>

namespace ThornwakeIsland::Data
{
class Base;
class Build;
class Explore;
class Forage;
class Item;
class Labor;
class Rehab;
}

namespace ThornwakeIsland::Logic
{

// Says who may work at one kind of place, and what comes of it. When work there has ended it goes through three steps, and
// whoever wants to know listens to them; the manager's own part comes first:
//
//     OnBeforeWork        a place with stories gives its people to them, and that is all
//       OnDuringWork      what this kind of work brings
//         OnAfterWork     the wants of the place and of its people, and one charge of each
//
// The game scene holds one manager of each kind. Rules are tested with managers that stand on no node.
template<class T> class LocationManager : public Engine::Component
{
public:
    using People = Work::People;
    using WorkEvent = Engine::Event<T*, const People&>;

    static inline WorkEvent OnBeforeWork;
    static inline WorkEvent OnDuringWork;
    static inline WorkEvent OnAfterWork;

    static LocationManager* Instance() { return instance; } // null when the scene has none

    LocationManager();
    ~LocationManager() override;

    // Whether somebody may start at a place. If not, the player is told why.
    bool CanAssign(T* location, Data::Person* person);

    // Why somebody can't start at a place, or nothing when they can. The player isn't told.
    virtual std::optional<Refusal> Refuse(T* location, Data::Person* person);

    // Puts somebody to work who may start there.
    virtual void Assign(T* location, Data::Person* person);

protected:
    virtual void BeforeWork(T* location, const People& people);
    virtual void DuringWork(T* location, const People& people);
    virtual void AfterWork(T* location, const People& people);

    // Adds to the place's progress what the skills of these people are worth.
    static void AddWork(T* location, const People& people, Data::SkillType skill);

private:
    void OnAssignmentComplete(Data::Assignment* assignment);

    static inline LocationManager* instance = nullptr;
};

// Whether somebody is Adam in his fever, who can do one thing only: dig up his medicine.
bool IsWeakAdam(const Data::Person* person);

// Whatever finds no room in the store is lost. Tells the player what that will be of these amounts to come, so that there is time to
// spend some; but not before anything can be built or searched.
void TellWhatWontFit(std::vector<std::pair<const Data::Item*, float>> coming);

}
