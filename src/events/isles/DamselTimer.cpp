#include "events/isles/DamselTimer.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "events/isles/DamselManager.h"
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
    else
        ShowCondition(state);
}

void DamselTimer::Count(int caption, TimeSpan left, TimeSpan whole)
{
    track->SetActive(true);
    bar->SetActive(true);
    textCondition->SetText("");
    textDescription->SetText(Localization::Get(caption));
    textTime->SetText(DisplayUtil::ToString(std::max(left, TimeSpan()), true, true, true));
    fullBar->Object->SetAnchors({0, 0}, {std::clamp(float(left.TotalSeconds() / whole.TotalSeconds()), 0.0f, 1.0f), 1});
}

void DamselTimer::ShowCondition(DamselStateType state)
{
    constexpr int ExploreFirst = 644, GoOnline = 677;
    const Logic::DamselData& data = DamselManager::instance->Data();
    const bool isOffline = state == DamselStateType::None && data.isStarted;
    const auto* valley = Data::Collection::GetObject<Data::Location>("explore_valley");
    track->SetActive(data.isShownCastle && !data.isCompleted && (isOffline || valley));
    if (!track->IsActive()) return;
    bar->SetActive(false);
    textDescription->SetText("");
    textTime->SetText("");
    textCondition->SetText(isOffline ? Localization::Get(GoOnline)
                                     : Localization::Format(ExploreFirst, {valley->DescriptionInfo->Title.View()}));
}

}
