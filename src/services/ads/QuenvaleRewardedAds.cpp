#include "services/ads/QuenvaleRewardedAds.h"

#include "engine/core/Scenes.h"
#include "services/outside/Outside.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

void QuenvaleRewardedAds::OnCreate()
{
    instance = this;
    Scenes::Keep(*Object);
}

void QuenvaleRewardedAds::OnStart()
{
    Outside::Ads->Start({this, [this] { InitializeRewardedAds(unit); }});
}

void QuenvaleRewardedAds::InitializeRewardedAds(const std::string& unit)
{
    adUnitId = unit;
    if (unit.empty())
    {
        message = "Rewarded Ads not found";
        return;
    }
    Outside::Ads->OnStep.Add(this, &QuenvaleRewardedAds::OnStep);
    LoadRewardedAd();
}

// ---- Loading ----

void QuenvaleRewardedAds::LoadRewardedAd()
{
    message = fmt::format("Loading Rewarded Ad - retry attempt:{} ", retryAttempt);
    Outside::Ads->Load(AdType::Rewarded, adUnitId);
}

Routine QuenvaleRewardedAds::LoadLater(float seconds)
{
    co_await Wait(seconds);
    LoadRewardedAd();
}

bool QuenvaleRewardedAds::IsReady() const
{
    return !adUnitId.empty() && Outside::Ads->IsReady(adUnitId);
}

// ---- Showing ----

bool QuenvaleRewardedAds::TryShowRewardedAd(const std::string& placement, const std::string& reward)
{
    if (!IsReady()) return false;
    adEvent = {.Placement = placement, .AdType = AdType::Rewarded, .Reward = reward, .Info = {}};
    OnAdStarted.Raise(*adEvent);
    OnPauseAudio.Raise();
    Outside::Ads->Show(adUnitId, placement, reward);
    return true;
}

void QuenvaleRewardedAds::OnStep(AdStep step, const AdInfo& info)
{
    if (info.Unit != adUnitId) return;
    switch (step)
    {
    case AdStep::Loaded:
        message = fmt::format("Loaded Rewarded Ad - retry attempt:{}", retryAttempt);
        loadedAdInfo = info;
        retryAttempt = 0;
        return OnAdLoaded.Raise();
    case AdStep::LoadFailed:
        message = fmt::format("Rewarded Ad Load Failed - Loading Rewarded Ad - retry attempt:{}", retryAttempt);
        Run(LoadLater(std::exp2(float(std::min(++retryAttempt, 6)))));
        return;
    case AdStep::RewardReceived: return OnReward(info);
    case AdStep::DisplayFailed: return OnDisplayFailed();
    case AdStep::Hidden: // when the reward hasn't come by now, nobody hears of this one again
        LoadRewardedAd();
        return OnResumeAudio.Raise();
    case AdStep::RevenuePaid: return OnRevenue(info);
    case AdStep::Displayed:
    case AdStep::Clicked: return;
    }
}

void QuenvaleRewardedAds::OnReward(const AdInfo& info)
{
    if (!adEvent) return;
    if (info.Placement != adEvent->Placement) return Complete(AdState::Failed, 0);
    Complete(AdState::Completed, info.Revenue > 0 ? info.Revenue : adEvent->Revenue);
}

void QuenvaleRewardedAds::OnDisplayFailed()
{
    message = "Rewarded Ad failed to display";
    loadedAdInfo.reset();
    if (adEvent) Complete(AdState::Failed, 0);
    OnResumeAudio.Raise();
    LoadRewardedAd();
}

// A listener may show the next one.
void QuenvaleRewardedAds::Complete(AdState state, double revenue)
{
    AdEvent ended = std::move(*adEvent);
    adEvent.reset();
    ended.State = state;
    ended.Revenue = revenue;
    OnAdCompleted.Raise(ended);
}

void QuenvaleRewardedAds::OnRevenue(const AdInfo& info)
{
    if (adEvent && info.Revenue > 0) adEvent->Revenue = info.Revenue;
    Outside::Events->Send("ad_impression", {{"ad_platform", "Quenvale"},
                                            {"ad_source", info.Network},
                                            {"ad_unit_name", info.Unit},
                                            {"ad_format", info.Format},
                                            {"value", fmt::format("{}", info.Revenue)},
                                            {"currency", "USD"}});
}

std::string QuenvaleRewardedAds::ToString() const
{
    std::string info =
        loadedAdInfo ? "placement:" + loadedAdInfo->Placement + ", networkName:" + loadedAdInfo->Network : "AdInfo is not loaded";
    return fmt::format("ads ready: {}\nretry attempt: {}\nadInfo: {}\nmessage: {}", IsReady() ? "True" : "False", retryAttempt, info,
                       message);
}

}
