#pragma once

#include "engine/core/Node.h"
#include "services/analytics/common/AnalyticsEvent.h"

// What the services outside are told in the words of all games: advertisements, prices, levels. The game's own events are told
// by AnalyticsManager.
namespace ThornwakeIsland
{

// Knows something that every event is to say.
class IAnalyticsProvider : public Engine::Component
{
public:
    virtual void Init() = 0; // reads what it has kept on the device
    virtual void Write(AnalyticsEvent& event) = 0;
};

// Sends events, with what the providers on its node and below have to add. It begins with the first of them, and stays for the
// whole run of the program.
class EventSender : public Engine::Component
{
public:
    static inline Engine::Ref<EventSender> instance;

    void Init(); // once; the first event tells how long the start took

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
