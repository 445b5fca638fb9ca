#pragma once

#include "engine/core/Event.h"
#include "services/start/IInitializer.h"

namespace ThornwakeIsland
{

// Starts whoever collects events. Nobody has to wait for that.
class EventsInitializer : public IInitializer
{
public:
    bool WaitForInit = false; // but one may
    float WaitUntilSkip = 2;  // for so many seconds

    Engine::Event<> OnInitialized; // events can be told

    const char* Name() const override { return "ByteBrewInitializer"; }
    int Priority() const override { return 100; }
    Engine::Routine Process() override;
};

}
