#include "services/ads/FullScreenAds.h"

#include "services/outside/Outside.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

void FullScreenAds::InitializeRewardedAds(const std::string& unit)
{
    adUnitId = unit;
    if (unit.empty())
    {
        message = fmt::format("{}s not found", name);
        return;
    }
    Outside::Ads->OnStep.Add(this, &FullScreenAds::OnStep);
    Load();
}

// ---- Loading ----

void FullScreenAds::Load()
{
    message = fmt::format("Loading {} - retry attempt:{} ", name, retryAttempt);
    Outside::Ads->Load(type, adUnitId);
}

Routine FullScreenAds::LoadLater(float seconds)
{
    co_await Wait(seconds);
    Load();
}

bool FullScreenAds::IsReady() const
{
    return !adUnitId.empty() && Outside::Ads->IsReady(adUnitId);
}

// ---- Showing ----

bool FullScreenAds::TryShow(const std::string& placement, const std::string& reward)
{
    if (!IsReady()) return false;
    adEvent = {.Placement = placement, .AdType = type, .Reward = reward, .Info = {}};
    ReportStart(*adEvent);
    OnAdStarted.Raise(*adEvent);
    OnPauseAudio.Raise();
    Outside::Ads->Show(adUnitId, placement, reward);
    return true;
}

void FullScreenAds::OnStep(AdStep step, const AdInfo& info)
{
    if (info.Unit != adUnitId) return;
    switch (step)
    {
    case AdStep::Loaded:
        message = fmt::format("Loaded {} - retry attempt:{}", name, retryAttempt);
        loadedAdInfo = info;
        retryAttempt = 0;
        return OnAdLoaded.Raise();
    case AdStep::LoadFailed:
        message = fmt::format("{0} Load Failed - Loading {0} - retry attempt:{1}", name, retryAttempt);
        Run(LoadLater(std::exp2(float(std::min(++retryAttempt, 6)))));
        return;
    case AdStep::Displayed:
        if (adEvent) OnDisplayed(info);
        return;
    case AdStep::RewardReceived:
        if (adEvent) OnReward(info);
        return;
    case AdStep::DisplayFailed: return OnDisplayFailed();
    case AdStep::Hidden:
        if (adEvent) OnHidden();
        Load();
        return OnResumeAudio.Raise();
    case AdStep::RevenuePaid: return OnRevenue(info);
    case AdStep::Clicked: return;
    }
}

void FullScreenAds::OnDisplayFailed()
{
    message = fmt::format("{} failed to display", name);
    loadedAdInfo.reset();
    if (adEvent) Complete(AdState::Failed, 0);
    OnResumeAudio.Raise();
    Load();
}

// Forgets the ad before it tells anybody, because a listener may show the next one.
void FullScreenAds::Complete(AdState state, double revenue)
{
    AdEvent ended = std::move(*adEvent);
    adEvent.reset();
    ended.State = state;
    ended.Revenue = revenue;
    OnAdCompleted.Raise(ended);
}

void FullScreenAds::OnRevenue(const AdInfo& info)
{
    if (adEvent && info.Revenue > 0) adEvent->Revenue = info.Revenue;
    ReportImpression(info);
}

std::string FullScreenAds::ToString() const
{
    return fmt::format("ads ready: {}\nretry attempt: {}\n{}\nmessage: {}", IsReady() ? "True" : "False", retryAttempt,
                       Describe(loadedAdInfo), message);
}

}
