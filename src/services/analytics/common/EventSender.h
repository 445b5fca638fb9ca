#pragma once

#include "engine/core/Node.h"
#include "services/analytics/common/AnalyticsEvent.h"

// Events in the form that all games share: advertisements, prices, levels. AnalyticsManager sends those that only this game has.
namespace ThornwakeIsland
{

// Adds what it knows to every event.
class IAnalyticsProvider : public Engine::Component
{
public:
    virtual void Init() = 0; // reads what it has kept on the device
    virtual void Write(AnalyticsEvent& event) = 0;
};

// Sends events, to which each provider on its node and below adds what it knows. The first event starts the providers.
class EventSender : public Engine::Component
{
public:
    static inline Engine::Ref<EventSender> instance;

    void Init(); // only the first call counts; it also tells how long the services took to start

    void SendCustomEvent(AnalyticsEvent event);

    template<class T> T* TryGet() const { return Object->GetBelow<T>(); }

    void OnCreate() override;

private:
    template<class T> void TryAdd()
    {
        if (!TryGet<T>()) Object->Add<T>();
    }

    bool isInitialized = false;
};

}
