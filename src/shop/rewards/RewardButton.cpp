/*
 * Shows a button while a rewarded video can be played, and hides it otherwise. Check waits for the
 * game, the login and the ad service, then looks every 15 seconds and whenever an ad loads. The
 * wait between videos is kept in RewardData, and a watched video makes the game ask the backend
 * for the reward.
 */
#include "shop/rewards/RewardButton.h"

#include "engine/draw/Image.h"
#include "engine/sound/Sound.h"
#include "services/ads/RewardedAds.h"
#include "services/ads/RewardedVideo.h"
#include "services/backend/BackendConnection.h"
#include "services/social/SocialManager.h"
#include "shop/rewards/RewardData.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland
{

using namespace Engine;

void RewardButton::OnEnable()
{
    SetShown(false);
    Run(checking, Check());
}

// Rewards come from the backend: without it no postcard is offered.
static bool IsLoggedIn()
{
    auto* backend = SocialManager::GetConnection<BackendConnection>();
    return backend && backend->IsLoggedIn();
}

Routine RewardButton::Check()
{
    co_await Until([] { return Game::IsReady() && IsLoggedIn() && RewardedAds::instance; });
    RewardedAds* ads = RewardedAds::instance.Get();
    ads->OnAdLoaded.Remove(this, &RewardButton::UpdateAvailability);
    ads->OnAdLoaded.Add(this, &RewardButton::UpdateAvailability);
    while (true)
    {
        UpdateAvailability();
        co_await Wait(15);
    }
}

void RewardButton::UpdateAvailability()
{
    if (!Game::IsReady()) return SetShown(false);
    RewardData data = RewardData::Load();
    data.TryToReset();
    SetShown(RewardedVideo::IsReady() && data.CanShowAd());
}

void RewardButton::SetShown(bool isShown)
{
    button->SetActive(isShown);
    bubble->SetActive(isShown);
}

void RewardButton::OnClick()
{
    if (!Game::TutorialCanOpen("reward")) return;
    RewardData data = RewardData::Load();
    // Hidden before the checks, so a tap that comes too soon also takes the button away until the
    // next look.
    SetShown(false);
    if (!RewardedVideo::IsReady() || !data.CanShowAd()) return;
    Sound::Play("button_click");
    // The reset has to come before the step: after half an hour the delay then goes from 0 to 15,
    // where it would otherwise double. The step counts even if the video is not watched to the
    // end.
    data.TryToReset();
    data.NextDelay();
    RewardedVideo::Show("FedUp", "Video4Gems",
                        {this, [](bool isWatched)
                         {
                             auto* backend = SocialManager::GetConnection<BackendConnection>();
                             if (isWatched && backend) backend->GetAdReward(); // it comes as a gift, and RewardView shows it
                         }});
}

void RewardButton::SetSocks(bool areInside)
{
    icon->Override = areInside ? iconSocks : iconGems;
}

}
