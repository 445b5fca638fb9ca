#include "events/seasons/LiveEventManager.h"

#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "rules/events/LiveEvents.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/DailyReward.h"
#include "rules/work/Hourglass.h"
#include "services/backend/BackendConnection.h"
#include "services/social/SocialManager.h"
#include "story/StoryManager.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::LiveEventState;
using Logic::LiveEventTrigger;
namespace LiveEvents = Logic::LiveEvents;

// At Christmas the parcel of the day holds golden socks, as long as there is an elf to hire for them.
static std::optional<Data::ItemModifier> ParcelOf(int day)
{
    if (!LiveEvents::Xmas.IsOn()) return std::nullopt;
    Data::ItemModifier socks;
    socks.Item = Collection::GetObject<Data::Item>(Logic::XmasLiveEvent::GOLDEN_SOCK);
    socks.Current = float(LiveEvents::Xmas.rewards.GetDailyReward(day).Amount);
    return socks.Item ? std::optional(socks) : std::nullopt;
}

void LiveEventManager::OnCreate()
{
    DailyReward::OfTheSeason = &ParcelOf;
    GameMember::Join(Place::LiveEvents, this);
    Game::OnGameChanged.Add(this, &LiveEventManager::Load);
    GlobalSettings::OnUpdate.Add(this, &LiveEventManager::Load);
}

void LiveEventManager::OnPause(bool isPaused)
{
    if (!isPaused) Load();
}

void LiveEventManager::Load()
{
    Run(watching, Watch());
    if (!asking.IsRunning()) Run(asking, Ask()); // another Load doesn't put off a question that is due
}

void LiveEventManager::Unload()
{
    watching.Stop();
    asking.Stop();
}

static bool CanAct()
{
    return Game::IsReady() && !Game::IsSaving() && Data::Hourglass::IsChecked();
}

Routine LiveEventManager::Watch()
{
    while (true)
    {
        co_await Until(&CanAct);
        Update();
        co_await Wait(UntilNextDate());
    }
}

// Asks the server for the calendar when something begins or ends: it may be another one by then.
Routine LiveEventManager::Ask()
{
    while (true)
    {
        co_await Until(&CanAct);
        co_await Wait(UntilNextDate());
        if (auto* backend = SocialManager::GetConnection<BackendConnection>()) backend->UpdateTitleData({"liveEvents"});
    }
}

// Whoever reads how it began when it ends may read on, but nobody comes back to that page weeks later.
static bool IsLongOver(const LiveEventTrigger& event)
{
    const TimeSpan longest = TimeSpan::FromHours(1);
    return event.intro.Story && !event.staysOpen && event.GetState() == LiveEventState::Ended &&
           Data::Hourglass::ProjectedNow() > event.Record()->End + longest;
}

void LiveEventManager::Update()
{
    auto look = []
    {
        std::string states = Collection::Flavor;
        for (const LiveEventTrigger* event : LiveEvents::All()) states += char('0' + int(event->GetState()));
        return states;
    };
    const std::string before = look();
    LiveEvents::Update();
    if (look() != before) Game::Refresh(); // pictures, places and people
    for (const LiveEventTrigger* event : LiveEvents::All())
        if (IsLongOver(*event)) StoryManager::DestroyStory(event->intro.Story);
}

float LiveEventManager::UntilNextDate()
{
    constexpr double Longest = 60;
    double wait = Longest;
    for (const LiveEventTrigger* event : LiveEvents::All())
    {
        if (!event->IsAvailable()) continue;
        const Data::LiveEvent& record = *event->Record();
        const DateTime next = event->GetState() == LiveEventState::Waiting ? record.Start : record.End;
        const double seconds = (next - Data::Hourglass::ProjectedNow()).TotalSeconds();
        if (seconds > 0) wait = std::min(wait, seconds + 0.1);
    }
    return float(wait);
}

}
