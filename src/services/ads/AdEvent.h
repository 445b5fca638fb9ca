#pragma once

#include "services/outside/AdNetwork.h"

#include <optional>
#include <string>

namespace ThornwakeIsland
{

enum class AdState
{
    Started,
    Failed,
    Completed
};

// An advertisement that was shown, and what came of it.
struct AdEvent
{
    std::string Placement; // where in the game
    AdState State = AdState::Started;
    ThornwakeIsland::AdType AdType = ThornwakeIsland::AdType::None;
    std::string Reward; // what it was watched for
    double Revenue = 0; // in dollars
    AdInfo Info;        // as the network describes it
};

// Tell Outside::Events that an ad has begun, and that it counts as watched.
void ReportStart(const AdEvent& ad);
void ReportCompletion(const AdEvent& ad, double revenue);

// The ad that is loaded, in a line for developers.
std::string Describe(const std::optional<AdInfo>& loaded);

// Tells Outside::Events what an ad that the player has seen has earned.
void ReportImpression(const AdInfo& ad);

}
