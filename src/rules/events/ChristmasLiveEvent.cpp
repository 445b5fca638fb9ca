#include "rules/events/ChristmasLiveEvent.h"

#include "content/store/Collection.h"
#include "rules/helpers/LockExtension.h"

namespace ThornwakeIsland::Logic
{

using Data::LiveEventState;

ChristmasLiveEvent::ChristmasLiveEvent() : LiveEventTrigger("christmas")
{
    unlockLocationId = "explore_swamp";
    displayLocationId = "explore_jungle";
}

bool ChristmasLiveEvent::IsComplete() const
{
    const Data::Base* chair = Data::Collection::GetObject("labor_mech_2");
    return chair && !LockExtension::IsSealed(chair);
}

void ChristmasLiveEvent::OnEventActive()
{
    Record()->SeenIntroStory = true;
}

void ChristmasLiveEvent::OnEventEnded()
{
    if (Record()->SeenIntroStory || IsComplete()) Record()->SeenOutroStory = true;
}

void ChristmasLiveEvent::UpdateState()
{
    Blacklist(Record()->State != LiveEventState::Active);
}

}
