#include "services/analytics/quenvale/AnalyticsManager.h"

#include "services/analytics/quenvale/AdsAnalyticsProvider.h"
#include "services/analytics/quenvale/CommonAnalyticsProvider.h"
#include "services/analytics/quenvale/CurrencyBalanceProvider.h"
#include "services/analytics/quenvale/QuenvaleAnalytics.h"
#include "services/outside/Outside.h"

namespace ThornwakeIsland::Quenvale
{

void AnalyticsManager::OnCreate()
{
    instance = this;
}

void AnalyticsManager::Init()
{
    if (std::exchange(isInitialized, true)) return;
    TryAdd<CommonAnalyticsProvider>();
    TryAdd<CurrencyBalanceProvider>();
    TryAdd<AdsAnalyticsProvider>();
    for (IAnalyticsProvider* provider : Object->AllBelow<IAnalyticsProvider>()) provider->Init();
    QuenvaleAnalytics::Initialization::SendStats();
}

void AnalyticsManager::SendCustomEvent(ByteBrewEvent event)
{
    for (IAnalyticsProvider* provider : Object->AllBelow<IAnalyticsProvider>()) provider->Write(event);
    Outside::Events->Send(event.EventName, event.Dict);
}

}
