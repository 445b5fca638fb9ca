#include "events/seasons/SeasonTimer.h"

#include "rules/events/LiveEvents.h"
#include "rules/work/Hourglass.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

using namespace Engine;

void SeasonTimer::OnCreate()
{
    Logic::LiveEvents::OnUpdate.Add(this, &SeasonTimer::SetData);
    track->SetActive(false);
}

void SeasonTimer::SetData(const Logic::LiveEventTrigger& event)
{
    if (&event == liveEvent) Run(counting, Count());
}

Routine SeasonTimer::Count()
{
    while (Refresh()) co_await Wait(1);
    track->SetActive(false);
}

bool SeasonTimer::Refresh()
{
    constexpr int BackIn = 577, LeavingIn = 578;
    const bool isOpen = liveEvent->HasConditions();
    if (liveEvent->IsComplete() || !liveEvent->DisplayCondition()) return false;
    if (isOpen ? !liveEvent->IsAvailable() : !liveEvent->IsAnnounced()) return false;

    const bool isActive = isOpen && liveEvent->GetState() == Data::LiveEventState::Active;
    if (info) info->SetActive(isActive);
    if (!isOpen)
    {
        ShowCondition(liveEvent->GetConditionsText());
        return true;
    }
    const Data::LiveEvent& record = *liveEvent->Record();
    const TimeSpan left = (isActive ? record.End : record.Start) - Data::Hourglass::ProjectedNow();
    const double share = isActive ? left.TotalSeconds() / (record.End - record.Start).TotalSeconds() : 1;
    ShowTime(isActive ? LeavingIn : BackIn, DisplayUtil::ToString(left, isActive, true, true), share);
    return true;
}

void SeasonTimer::ShowInfo()
{
    if (onInfo && liveEvent->GetState() == Data::LiveEventState::Active) onInfo();
}

}
