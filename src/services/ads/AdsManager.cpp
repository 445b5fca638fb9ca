#include "services/ads/AdsManager.h"

#include "content/language/Localization.h"
#include "content/reading/Json.h"
#include "content/store/Collection.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "services/BetterPrefs.h"
#include "services/ads/InterstitialAds.h"
#include "ui/game/Game.h"
#include "ui/messages/ToastView.h"

#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
namespace Hourglass = Data::Hourglass;

void AdsManager::OnCreate()
{
    instance = this;
    interstitialVideoStartTime = Hourglass::ProjectedNow();
    GlobalSettings::OnUpdate.Add(this, &AdsManager::UpdateSettings);
}

void AdsManager::UpdateSettings()
{
    constexpr int Notice = 42830;
    AdSettings settings{.noticeId = Notice, .noticeDuration = 2};
    if (Data::Json::Read(GlobalSettings::GetString("adSettings")).Into(settings)) runtimeSettings = settings;
}

void AdsManager::ShowInterstitialVideo(const std::string& context)
{
    if (instance) instance->Run(instance->interstitialVideoDelay, instance->Show(context, instance->runtimeSettings.interstitialShowDelay));
}

void AdsManager::OnPause(bool isPaused)
{
    if (isPaused) interstitialVideoDelay.Stop();
}

Routine AdsManager::Show(std::string context, float delay)
{
    co_await Until([] { return Game::IsReady() && !Game::IsSaving(); });
    co_await Wait(delay);
    if (!MayShow()) co_return;
    AdSettings notice = runtimeSettings;
    ToastView::AddToastMessage(Localization::Get(notice.noticeId), notice.noticeDuration);
    co_await Wait(notice.noticeDuration);
    interstitialVideoStartTime = Hourglass::ProjectedNow();
    if (InterstitialAds::instance->TryShowInterstitialAd(context, "No Rewards On Interstitial")) Game::ScheduleAutoSave();
}

bool AdsManager::MayShow() const
{
    auto* ads = InterstitialAds::instance.Get();
    double since = std::abs((Hourglass::ProjectedNow() - interstitialVideoStartTime).TotalSeconds());
    return ads && ads->IsReady() && Hourglass::IsEnforced() && since > runtimeSettings.interstitialRate && !Collection::IsPayingUser();
}

static constexpr const char* ConsentShown = "ads_consent_shown";

bool AdsManager::UserChoice()
{
    return BetterPrefs::GetBool(ConsentShown);
}

void AdsManager::SetUserChoice(bool hasRead)
{
    BetterPrefs::SetBool(ConsentShown, hasRead);
    BetterPrefs::Save();
}

}
