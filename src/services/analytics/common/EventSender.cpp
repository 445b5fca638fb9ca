#include "services/analytics/common/EventSender.h"

#include "services/analytics/common/AdsAnalyticsProvider.h"
#include "services/analytics/common/CommonAnalyticsProvider.h"
#include "services/analytics/common/CommonEvents.h"
#include "services/analytics/common/CurrencyBalanceProvider.h"
#include "services/outside/Outside.h"

namespace ThornwakeIsland
{

void EventSender::OnCreate()
{
    instance = this;
}

void EventSender::Init()
{
    if (std::exchange(isInitialized, true)) return;
    TryAdd<CommonAnalyticsProvider>();
    TryAdd<CurrencyBalanceProvider>();
    TryAdd<AdsAnalyticsProvider>();
    for (IAnalyticsProvider* provider : Object->AllBelow<IAnalyticsProvider>()) provider->Init();
    CommonEvents::Initialization::SendStats();
}

void EventSender::SendCustomEvent(AnalyticsEvent event)
{
    for (IAnalyticsProvider* provider : Object->AllBelow<IAnalyticsProvider>()) provider->Write(event);
    Outside::Events->Send(event.EventName, event.Dict);
}

}
