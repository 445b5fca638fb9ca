#include "rules/managers/ExploreManager.h"

#include "content/records/game/World.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/hunt/HuntData.h"
#include "rules/managers/PartSearch.h"
#include "rules/managers/Task.h"

#include <utility>

namespace ThornwakeIsland::Logic
{

using namespace LocationExtension;
using Data::Collection;

void ExploreManager::Prepare()
{
    for (Data::Explore* site : Collection::GetGroup<Data::Explore>("explore"))
        if (!LockExtension::IsSealed(site) && HasDiscover(site) && !IsFound(site) && !IsDiscover(site))
            LockExtension::Unlock(site->Discover);
}

static Refusal TooDear(Data::Explore* site)
{
    MissingManager::Info missing = MissingManager::Buy(site);
    bool isHopeless = !missing->CanBuy && !site->Cost.IsEmpty();
    return {.Bounces = Dial::Explore,
            .Says = Refusal::TooDear,
            .Toast = isHopeless ? Refusal::CantBeBought : Refusal::Nothing,
            .Missing = missing};
}

std::optional<Refusal> ExploreManager::Refuse(Data::Explore* site, Data::Person* person)
{
    bool useParts = Collection::World()->UseParts;
    bool isDiscovered = IsFound(site);

    if (IsWeakAdam(person)) return Refusal{Dial::Forage, Refusal::OnlyHisMedicine};
    if (Is<Data::HuntExplore>(site) && HuntState::Current.Type != HuntStateType::Active) return Refusal{}; // nobody is at home
    if (!PersonExtension::CanExplore(person)) return Refusal{Dial::Explore, Refusal::CantDoThat};
    if (IsBusyWorking(site)) return Refusal{Dial::Explore, Refusal::SomebodyIsThere};
    if (HasStories(site)) return std::nullopt;
    if (isDiscovered && HasSearch(site) && !useParts) return Refusal{Dial::Explore, Refusal::NotYetSearched};
    if (!IsPayed(site) && !CanPay(site)) return TooDear(site);
    if (isDiscovered && !HasSearch(site)) return Refusal{Dial::Explore, Refusal::NothingLeft};
    if (useParts && IsSearch(site) && !HasAvailableParts(site)) return Refusal{Dial::Explore, Refusal::NothingLeft};
    return std::nullopt;
}

// The next search has its price again, as long as there is something to find.
static void EndSearch(Data::Search* search)
{
    if (HasAvailableParts(search))
    {
        for (Data::ItemAmount* line : search->Cost) line->RawCurrent = 0;
        return;
    }
    search->Amount->Unlimited = false;
    search->Amount->Max = search->Amount->RawCurrent = 1;
}

// A story that has come while people were at work there waits for the next ones. These get all that their work brings.
void ExploreManager::BeforeWork(Data::Explore* site, const People& people)
{
    List<Data::Story*> later;
    if (HasStories(site) && !DurationExtension::IsForStory(site)) later = std::exchange(site->Stories, nullptr);
    LocationManager::BeforeWork(site, people);
    for (Data::Story* story : later) AddStory(site, story);
}

void ExploreManager::DuringWork(Data::Explore* site, const People& people)
{
    OnTask.Raise(Task::Run, site);
    AddWork(site, people, Data::SkillType::Explore);
    LocationManager::DuringWork(site, people);

    if (IsSearch(site))
    {
        if (HasAvailableParts(site)) PartSearch::Search(site, people);
        EndSearch(site->Search);
    }
    if (IsDiscover(site) && HasSearch(site) && IsFound(site))
    {
        OnTask.Raise(Task::Discovered, site);
        ChangeFromDiscoverToSearch(site);
    }
    Show::WorkDone(site);
}

}
