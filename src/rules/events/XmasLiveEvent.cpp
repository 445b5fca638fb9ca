#include "rules/events/XmasLiveEvent.h"

#include "content/reading/Json.h"
#include "content/store/Collection.h"
#include "rules/helpers/LockExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/stories/Stories.h"

namespace ThornwakeIsland::Logic
{

using Data::Collection;
using Data::LiveEventState;

XmasLiveEvent::XmasLiveEvent() : LiveEventTrigger("xmas")
{
    locations = {"explore_xmas"};
    intro = {"story_xmas_intro", "explore_palms"};
    fail = {"story_xmas_fail", "explore_palms"};
    unlockLocationId = "explore_clearing";
    displayLocationId = "explore_palms";
}

void XmasLiveEvent::ReadRewards()
{
    std::string text = GlobalSettings::GetString("xmasRewards");
    if (text == read) return;
    if (Data::Json::Read(text).IsObject()) rewards = XmasRewards::Read(text); // what can't be read changes nothing
    read = std::move(text);
}

bool XmasLiveEvent::IsComplete() const
{
    return !LockExtension::IsSealed(Collection::GetObject("person_elf_10"));
}

void XmasLiveEvent::UpdateState()
{
    Decorate(TAG, Record()->State == LiveEventState::Active);
    Blacklist(true); // the tree is there to be looked at
}

void XmasLiveEvent::OnReset(std::string_view reset)
{
    Record()->SeenIntroStory = false;
    Record()->SeenOutroStory = IsComplete();
    BeginAnew(reset);
}

}
