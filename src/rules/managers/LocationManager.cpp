#include "rules/managers/LocationManager.h"

#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/places/Rehab.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/installation/Installation.h"
#include "rules/people/PersonManager.h"
#include "rules/stories/Stories.h"
#include "rules/wants/WantManager.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <utility>

namespace ThornwakeIsland::Logic
{

using Data::Collection;

using Data::Installation;

template<class T> LocationManager<T>::LocationManager()
{
    instance = this;
    Work::OnAssignmentComplete.Add(this, &LocationManager::OnAssignmentComplete);
    OnBeforeWork.Add(this, &LocationManager::BeforeWork);
    OnDuringWork.Add(this, &LocationManager::DuringWork);
    OnAfterWork.Add(this, &LocationManager::AfterWork);
}

template<class T> LocationManager<T>::~LocationManager()
{
    if (instance == this) instance = nullptr;
}

template<class T> bool LocationManager<T>::CanAssign(T* location, Data::Person* person)
{
    if (!location || !person) return false;
    std::optional<Refusal> refusal = Refusal{.Bounces = DialOf(location)};
    if (Show::MaySend(location, person)) refusal = Refuse(location, person);
    if (refusal) Show::Refused(*refusal);
    return !refusal;
}

template<class T> std::optional<Refusal> LocationManager<T>::Refuse(T*, Data::Person*)
{
    return std::nullopt;
}

template<class T> void LocationManager<T>::Assign(T* location, Data::Person* person)
{
    Work::Add(location, person);
    Show::Places(DialOf(location));
    Show::Places(Dial::Labor);
}

template<class T> void LocationManager<T>::OnAssignmentComplete(Data::Assignment* assignment)
{
    auto* location = As<T>(assignment->Location);
    if (!location || assignment->People.IsEmpty() || Installation::IsLoading()) return;

    static People memory; // used again, so that labour needs no new one every second
    People people = std::exchange(memory, {});
    people = assignment->People.Items();
    OnBeforeWork.Raise(location, people);
    memory = std::move(people);
}

template<class T> void LocationManager<T>::BeforeWork(T* location, const People& people)
{
    for (Data::Person* person : people) PersonExtension::Calculate(person);
    if (!LocationExtension::HasStories(location))
    {
        if (!Installation::IsLoading()) OnDuringWork.Raise(location, people);
        return;
    }
    for (Data::Story* story : location->Stories)
    {
        story->Location = location;
        story->People = List(people);
        story->Memory.Remove(Stories::EARNED);
        Collection::AddStory(story->Id, story);
    }
}

template<class T> void LocationManager<T>::DuringWork(T* location, const People& people)
{
    if (!Installation::IsLoading()) OnAfterWork.Raise(location, people);
}

template<class T> void LocationManager<T>::AfterWork(T* location, const People& people)
{
    // A want may start a story here; from then on the place's other wants stay silent.
    if (!LocationExtension::HasStories(location)) WantManager::TriggerWants(location, location);
    for (Data::Person* person : people | std::views::reverse)
    {
        PersonExtension::UseCharge(person);
        PersonExtension::Calculate(person);
        if (!LocationExtension::HasStories(location)) WantManager::TriggerWants(person, person);
    }
}

template<class T> void LocationManager<T>::AddWork(T* location, const People& people, Data::SkillType skill)
{
    for (Data::Person* person : people)
        if (const Data::Skill* theirs = PersonExtension::FindSkill(person, skill))
            BaseExtension::Change(location->Amount, SkillExtension::Work(theirs));
}

template class LocationManager<Data::Build>;
template class LocationManager<Data::Explore>;
template class LocationManager<Data::Forage>;
template class LocationManager<Data::Labor>;
template class LocationManager<Data::Rehab>;

bool IsWeakAdam(const Data::Person* person)
{
    return person->Id == PersonManager::WEAK_ADAM;
}

static bool CanBuildOrSearch()
{
    auto isSite = [](const Data::Build* build) { return !LockExtension::IsLocked(build) && !BaseExtension::IsFull(build->Amount); };
    auto isSearched = [](const Data::Explore* site) { return !LockExtension::IsLocked(site) && LocationExtension::IsSearch(site); };
    return std::ranges::any_of(Collection::GetGroup<Data::Build>("build"), isSite) ||
           std::ranges::any_of(Collection::GetGroup<Data::Explore>("explore"), isSearched);
}

void TellWhatWontFit(std::vector<std::pair<const Data::Item*, float>> coming)
{
    for (auto& [item, amount] : coming) amount = std::floor(amount - ItemExtension::Room(item));
    std::erase_if(coming, [](const auto& rest) { return rest.second < 1; });
    if (!coming.empty() && CanBuildOrSearch()) Show::WontFit(coming);
}

}
