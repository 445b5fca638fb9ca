/*
 * Builds the events that all games share and passes them to the EventSender. Each function here
 * fetches the sender anew, and some first update a provider, which keeps numbers such as balances
 * or watched ads. Those updates come before the sending, so that whatever a provider writes into
 * the event already counts what has just happened. TrackAd and TrackIAP go past the sender,
 * straight to Outside::Events.
 */
#include "services/analytics/common/CommonEvents.h"

#include "services/analytics/common/AdsAnalyticsProvider.h"
#include "services/analytics/common/CommonAnalyticsProvider.h"
#include "services/analytics/common/CurrencyBalanceProvider.h"
#include "services/analytics/common/LevelAnalyticsProvider.h"
#include "services/outside/Outside.h"
#include "services/start/ServicesInitializer.h"

namespace ThornwakeIsland::CommonEvents
{

// Calls Init on each use, so that it doesn't matter which event comes first. Init must therefore
// bear being called again and again.
static EventSender* Analytics()
{
    EventSender* manager = EventSender::instance.Get();
    if (manager) manager->Init();
    return manager;
}

// Answers null when there is no sender or it has no such provider, so callers must check. The
// events themselves are sent even without the provider.
template<class T> static T* Provider()
{
    EventSender* manager = Analytics();
    return manager ? manager->TryGet<T>() : nullptr;
}

// Without a sender the event is dropped; it isn't kept for later.
static void Send(AnalyticsEvent event)
{
    if (EventSender* manager = Analytics()) manager->SendCustomEvent(std::move(event));
}

// ---- Advertisements ----

static AnalyticsEvent Ad(const char* name, const std::string& placement, const std::string& type)
{
    return AnalyticsEvent(name).Add("AdPlacement", placement).Add("AdType", type);
}

void Ads::AdStarted(const std::string& placement, const std::string& type)
{
    Send(Ad("AdsStarted", placement, type));
}

void Ads::AdCompleted(const std::string& placement, const std::string& type, const std::string& reward, double revenue)
{
    // Only an ad with revenue above 0 counts as watched, but the event below is sent for the
    // others too.
    if (auto* ads = Provider<AdsAnalyticsProvider>(); ads && revenue > 0) ads->IncrementAdsWatched();
    Send(Ad("AdsCompleted", placement, type).Add("AdReward", reward).Add("AdRevenue", revenue));
}

void Ads::TrackAd(const AdInfo& ad)
{
    Outside::Events->TrackAd(ad);
}

// ---- Currencies ----

static void SendChange(const std::string& kind, const std::string& currency, int amount, int balance, const std::string& type,
                       const std::string& id)
{
    if (auto* balances = Provider<CurrencyBalanceProvider>()) balances->Set(currency, std::to_string(balance));
    // The kind becomes part of the names: "Gain" makes the event CurrencyGain with the fields
    // GainId and GainType, "Sink" makes CurrencySink with SinkId and SinkType.
    Send(AnalyticsEvent("Currency" + kind)
             .Add(kind + "Id", id)
             .Add(kind + "Type", type)
             .Add("Amount", amount)
             .Add("Balance", balance)
             .Add("Currency", currency));
}

void CurrencyBalance::Gain(const std::string& currency, int amount, int balance, const std::string& gainType, const std::string& gainId)
{
    SendChange("Gain", currency, amount, balance, gainType, gainId);
}

void CurrencyBalance::Sink(const std::string& currency, int amount, int balance, const std::string& sinkType, const std::string& sinkId)
{
    SendChange("Sink", currency, amount, balance, sinkType, sinkId);
}

// ---- Purchases ----

static AnalyticsEvent Purchase(const char* name, const std::string& sku, const std::string& context, const std::string& value)
{
    // The value comes as text that the caller has already formatted, so it is sent exactly as
    // given.
    return AnalyticsEvent(name).Add("Sku", sku).Add("Context", context).Add("Value", value);
}

void IapEvents::IapStarted(const std::string& sku, const std::string& context, const std::string& value)
{
    Send(Purchase("IapStarted", sku, context, value));
}

void IapEvents::IapSuccessful(const std::string& sku, const std::string& context, const std::string& value,
                              const std::string& transactionId)
{
    Send(Purchase("IapSuccessful", sku, context, value).Add("TransactionID", transactionId));
}

void IapEvents::IapFailed(const std::string& sku, const std::string& context, const std::string& value, const std::string& failReason)
{
    Send(Purchase("IapFailed", sku, context, value).Add("FailReason", failReason));
}

void IapEvents::TrackIAP(const std::string& currency, float amount, const std::string& item, const std::string& category)
{
    constexpr const char* Store = "google";
    Outside::Events->TrackPurchase(Store, currency, amount, item, category);
}

// ---- Levels ----

static AnalyticsEvent Level(const char* name, int id, const std::string& levelName, const char* status)
{
    return AnalyticsEvent(name).Add("LevelID", id).Add("LevelName", levelName).Add("Status", status);
}

void LevelEvents::OnLevelStarted(int levelId, const std::string& levelName)
{
    // Without the provider the start is still told, but no level is marked as active.
    if (auto* levels = Provider<LevelAnalyticsProvider>())
    {
        levels->StartLevel();
        levels->SetActiveLevel(levelId);
    }
    Send(Level("LevelStarted", levelId, levelName, "Started"));
}

void LevelEvents::OnLevelFinished(int levelId, bool win, const std::string& levelName)
{
    auto* levels = Provider<LevelAnalyticsProvider>();
    // Only won levels are counted, and before the event is built.
    if (levels && win) levels->IncrementLevelCount();
    // A missing provider gives a duration of 0, which can't be told from a level that took no
    // time.
    Send(Level("LevelFinished", levelId, levelName, win ? "Win" : "Lose").Add("Duration", levels ? levels->GetLevelDuration() : 0));
}

// ---- First steps ----

static void SendStep(int id, const std::string& type, const char* status)
{
    // All three outcomes of a step share the event name "Tutorial"; only the status tells them
    // apart.
    Send(AnalyticsEvent("Tutorial").Add("StepId", id).Add("StepType", type).Add("Status", status));
}

void Tutorial::Started(int stepId, const std::string& stepName)
{
    SendStep(stepId, stepName, "Started");
}

void Tutorial::Completed(int stepId, const std::string& stepName)
{
    SendStep(stepId, stepName, "Completed");
}

void Tutorial::Failed(int stepId, const std::string& stepName)
{
    SendStep(stepId, stepName, "Failed");
}

// ---- The end, and the start ----

void SetFinished()
{
    // When the provider can't be had, the end of the game isn't stored, and no event tells of it.
    if (auto* common = Provider<CommonAnalyticsProvider>()) common->SetFinished(true);
}

void Initialization::SendStats()
{
    AnalyticsEvent event("Initialization");
    // Each step's name becomes a key and is cleaned by Add, so of two steps whose names are
    // cleaned to the same key, only the later time remains.
    for (const auto& [step, milliseconds] : ServicesInitializer::TimeStats) event.Add(step, milliseconds);
    Send(std::move(event));
}

}
