#pragma once

#include "engine/core/Action.h"

#include <string>

// The one way to show an advertisement for a reward.
//
//     bool isShown = RewardedVideo::Show("Story", "Reward", {this, [this](bool isWatched) { … }});
//
// Only one is shown at a time, and only who began it hears how it went: once, or never when the player closes it early. So a
// caller changes nothing before it hears, and lets the player try again.
namespace ThornwakeIsland::RewardedVideo
{

// There is one to show. RewardedAds::OnAdLoaded tells when that may have changed.
bool IsReady();

// False when there is none. What is offered and what for are names for the books.
bool Show(const std::string& placement, const std::string& reward, Engine::Action<bool> onEnd);

}
