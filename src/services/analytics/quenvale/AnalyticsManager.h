#pragma once

#include "engine/core/Node.h"
#include "services/analytics/quenvale/ByteBrewEvent.h"

// What the services outside are told in the words of all games: advertisements, prices, levels. The game's own events are told
// by the other AnalyticsManager.
namespace ThornwakeIsland::Quenvale
{

// Knows something that every event is to say.
class IAnalyticsProvider : public Engine::Component
{
public:
    virtual void Init() = 0; // reads what it has kept on the device
    virtual void Write(ByteBrewEvent& event) = 0;
};

// Sends events, with what the providers on its node and below have to add. It begins with the first of them, and stays for the
// whole run of the program.
class AnalyticsManager : public Engine::Component
{
public:
    static AnalyticsManager* Instance() { return instance.Get(); }

    void Init(); // once; the first event tells how long the start took

    void SendCustomEvent(ByteBrewEvent event);

    template<class T> T* TryGet() const { return Object->GetBelow<T>(); }

    void OnCreate() override;

private:
    template<class T> void TryAdd()
    {
        if (!TryGet<T>()) Object->Add<T>();
    }

    static inline Engine::Ref<AnalyticsManager> instance;
    bool isInitialized = false;
};

}
