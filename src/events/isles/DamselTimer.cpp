#include "events/isles/DamselTimer.h"

#include "content/language/Localization.h"
#include "events/isles/DamselManager.h"
#include "rules/places/ExploreFirst.h"
#include "rules/work/Hourglass.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Logic::DamselStateType;

void DamselTimer::OnCreate()
{
    DamselManager::onStateChange.Add(this, &DamselTimer::OnStateChange);
    track->SetActive(false);
}

void DamselTimer::OnStateChange(DamselStateType state)
{
    constexpr int BackIn = 577, LeavingIn = 578;
    const DamselManager& manager = *DamselManager::instance;
    const Logic::DamselSettings& times = manager.Settings();
    const DateTime start = StartOf(manager.Data()), now = Data::Hourglass::ProjectedNow();
    if (state == DamselStateType::Waiting)
        Count(BackIn, start + times.Delay() - now, times.Delay() - times.Duration());
    else if (state == DamselStateType::Active)
        Count(LeavingIn, start + times.Duration() - now, times.Duration());
    else if (state != DamselStateType::Reset) // which is over in a moment
        ShowWhereToGo(state);
    Object->ToFront(); // markers come onto the map later
}

void DamselTimer::Count(int caption, TimeSpan left, TimeSpan whole)
{
    ShowTime(caption, DisplayUtil::ToString(std::max(left, TimeSpan()), true, true, true), left.TotalSeconds() / whole.TotalSeconds());
}

void DamselTimer::ShowWhereToGo(DamselStateType state)
{
    constexpr int GoOnline = 677;
    const Logic::DamselData& data = DamselManager::instance->Data();
    const bool isOffline = state == DamselStateType::None && data.isStarted;
    const std::string condition = isOffline ? Localization::Get(GoOnline) : Logic::ExploreFirst("explore_valley");
    if (!data.isShownCastle || data.isCompleted || condition.empty()) return track->SetActive(false);
    ShowCondition(condition);
}

}
