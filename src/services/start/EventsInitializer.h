#pragma once

#include "engine/core/Event.h"
#include "services/start/IInitializer.h"

namespace ThornwakeIsland
{

// Starts the service that collects events. The next initializer needn't wait until that is done.
class EventsInitializer : public IInitializer
{
public:
    bool WaitForInit = false; // whether it waits all the same
    float WaitUntilSkip = 2;  // but no longer than so many seconds

    Engine::Event<> OnInitialized; // events may be sent from now on

    const char* Name() const override { return "ByteBrewInitializer"; }
    int Priority() const override { return 100; }
    Engine::Routine Process() override;
};

}
