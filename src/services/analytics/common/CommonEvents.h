#pragma once

#include "services/outside/AdNetwork.h"

#include <string>

// Events ready to be sent. Nothing happens where there is no EventSender.
namespace ThornwakeIsland::CommonEvents
{

namespace Ads
{
void AdStarted(const std::string& placement, const std::string& type);
void AdCompleted(const std::string& placement, const std::string& type, const std::string& reward, double revenue);
void TrackAd(const AdInfo& ad); // for statistics of what ads have earned
}

namespace CurrencyBalance
{
void Gain(const std::string& currency, int amount, int balance, const std::string& gainType, const std::string& gainId);
void Sink(const std::string& currency, int amount, int balance, const std::string& sinkType, const std::string& sinkId);
}

namespace IapEvents
{
void IapStarted(const std::string& sku, const std::string& context, const std::string& value);
void IapSuccessful(const std::string& sku, const std::string& context, const std::string& value, const std::string& transactionId);
void IapFailed(const std::string& sku, const std::string& context, const std::string& value, const std::string& failReason);
void TrackIAP(const std::string& currency, float amount, const std::string& item, const std::string& category); // … and purchases
}

namespace LevelEvents
{
void OnLevelStarted(int levelId, const std::string& levelName);
void OnLevelFinished(int levelId, bool win, const std::string& levelName);
}

namespace Tutorial
{
void Started(int stepId, const std::string& stepName);
void Completed(int stepId, const std::string& stepName);
void Failed(int stepId, const std::string& stepName);
}

void SetFinished(); // the player has seen the end of the game

namespace Initialization
{
void SendStats(); // how long each service took to start
}

}
