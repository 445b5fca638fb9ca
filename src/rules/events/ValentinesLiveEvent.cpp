#include "rules/events/ValentinesLiveEvent.h"

#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/helpers/LockExtension.h"
#include "rules/wants/WantManager.h"

namespace ThornwakeIsland::Logic
{

using Data::Collection;
using Data::LiveEventState;

ValentinesLiveEvent::ValentinesLiveEvent() : LiveEventTrigger("valentines")
{
    locations = {"explore_rose_path", "explore_spring_of_life"};
    intro = {"story_valentines_intro", "explore_cavern"};
    fail = {"story_valentines_fail", "explore_cavern"};
    unlockLocationId = "explore_jungle";
    displayLocationId = "explore_cavern";
}

bool ValentinesLiveEvent::IsComplete() const
{
    const Data::Base* spring = Collection::GetObject("explore_spring_of_life");
    return spring && !LockExtension::IsSealed(spring);
}

void ValentinesLiveEvent::UpdateState()
{
    Blacklist(Record()->State != LiveEventState::Active);
    LetJennyCome();
}

// At any time of the year, but not among the first steps: the tutorial, which ends with the ridge, doesn't reckon with her.
void ValentinesLiveEvent::LetJennyCome() const
{
    Data::Base* jenny = Collection::GetObject("person_jenny");
    if (!LockExtension::IsLocked(jenny) || !IsFound("explore_ridge")) return;
    LockExtension::Unlock(jenny);
    WantManager::TriggerWants(jenny, jenny); // so that she is welcomed before she works
    Show::People();
}

void ValentinesLiveEvent::OnReset(std::string_view reset)
{
    if (reset.empty() || IsComplete()) return;
    Record()->SeenIntroStory = Record()->SeenOutroStory = false;
    BeginAnew(reset);
}

}
