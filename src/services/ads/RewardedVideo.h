#pragma once

#include "engine/core/Action.h"

#include <string>

// The one way to show an advertisement for a reward.
//
//     bool isShown = RewardedVideo::Show("Story", "Reward", {this, [this](bool isWatched) { … }});
//
// Only one ad is shown at a time. onEnd is called once, or never when the player closes the ad early. So change nothing
// before it is called, and let the player try again.
namespace ThornwakeIsland::RewardedVideo
{

// Whether an ad can be shown. RewardedAds::OnAdLoaded tells when that may have changed.
bool IsReady();

// Answers false when there is no ad. Placement and reward are names for statistics; they decide nothing.
bool Show(const std::string& placement, const std::string& reward, Engine::Action<bool> onEnd);

}
