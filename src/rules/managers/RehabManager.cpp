#include "rules/managers/RehabManager.h"

#include "content/records/Assignment.h"
#include "content/records/game/World.h"
#include "content/records/people/Bird.h"
#include "content/records/places/Rehab.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/installation/Installation.h"
#include "rules/people/PersonManager.h"
#include "rules/settings/GlobalSettings.h"

#include <algorithm>

namespace ThornwakeIsland::Logic
{

using Data::Collection;

using Data::Installation;

static constexpr double MAX_REHAB_TIME = 28'800'000; // milliseconds
static constexpr double FIRST_REHAB_TIME = 35'000;   // when Adam is the first to fall
static constexpr float ENERGY_GAIN_PERCENT = 0.85f;

RehabManager::RehabManager()
{
    Collection::OnChanged.Add(this, &RehabManager::OnChanged);
}

void RehabManager::OnChanged(Data::Base* object)
{
    if (auto* person = As<Data::Person>(object)) LookAfter(person);
}

static Data::Rehab* BedOf(const Data::Person* person)
{
    return Collection::GetObject<Data::Rehab>(person->Id.Value() + "_rehab");
}

void RehabManager::LookAfter(Data::Person* person)
{
    if (Is<Data::Bird>(person) || !PersonExtension::IsAvailable(person) || PersonExtension::IsHealing(person)) return;
    if (person->Energy && BaseExtension::IsEqual(person->Energy->Current(), 0)) person->Energy->RawCurrent = 0;
    if (PersonExtension::IsDead(person))
        Rehabilitate(person);
    else if (Data::Rehab* bed = BedOf(person); bed && !LockExtension::IsLocked(bed))
        LocationExtension::Lock(bed); // well again without it
}

// Counts the fall.
static double HealingTime(const Data::Person* person, Data::Rehab* place)
{
    Data::RehabEffect* effect = Collection::World()->RehabEffect;
    place->DeathCounter = ++effect->DeathCounter;
    if (person->Id == PersonManager::ADAM && effect->DeathCounter == 1) return FIRST_REHAB_TIME;
    return std::min(DurationExtension::Countdown(effect->Duration).TotalMilliseconds() * place->DeathCounter, MAX_REHAB_TIME);
}

void RehabManager::Rehabilitate(Data::Person* person)
{
    Data::Rehab* place = BedOf(person);
    if (!place) return;
    if (PersonExtension::IsBusy(person)) Work::Remove(person->Assignment->Location, person);
    if (LocationExtension::IsOccupied(place) && !Work::Verify(place)) Work::Cancel(place);

    // A bed is open from the fall until there is energy again: who was away meanwhile hasn't fallen a second time.
    if (LockExtension::IsLocked(place))
        DurationExtension::Countdown(place->Duration, TimeSpan::FromMilliseconds(HealingTime(person, place)));
    LocationExtension::Unlock(place);
    Work::Add(place, person);
    Work::Send(place);
    Collection::TryNotifyChange(place);
    if (!Installation::IsLoading()) Show::Resting(person, DurationExtension::Countdown(place));
}

void RehabManager::Rush(const Places& places)
{
    for (Data::Rehab* place : places) Work::Rush(place);
    Work::Tick();
}

void RehabManager::ReduceHealTime(const Places& places)
{
    auto gift = TimeSpan::FromSeconds(GlobalSettings::GetValue(GlobalSettings::AD_HEAL_TIME));
    for (Data::Rehab* place : places)
    {
        if (!LocationExtension::IsBusyWorking(place)) continue;
        place->Assignment->Start = place->Assignment->Start - gift;
        place->Assignment->End = place->Assignment->End - gift;
    }
    Work::Tick();
}

void RehabManager::DuringWork(Data::Rehab* place, const People& people)
{
    for (Data::Person* person : people)
    {
        if (!person->Energy) continue;
        Data::EnergyModifier healed;
        healed.Current = ENERGY_GAIN_PERCENT * person->Energy->Max;
        PersonExtension::Add(person, healed, true);
    }
    LocationManager::DuringWork(place, people);
    LocationExtension::Lock(place);

    // What happens when somebody is back may have taken all energy again.
    for (Data::Person* person : people)
        if (PersonExtension::IsDead(person))
        {
            Work::Remove(place, person);
            LookAfter(person);
        }
}

void RehabManager::AfterWork(Data::Rehab* place, const People& people)
{
    LocationManager::AfterWork(place, people);
    Collection::TryNotifyChange(place);
}

}
