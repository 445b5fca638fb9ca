#include "services/start/EventsInitializer.h"

#include "engine/core/Time.h"
#include "services/outside/Outside.h"

namespace ThornwakeIsland
{

using namespace Engine;

Routine EventsInitializer::Process()
{
    Awaited<Done> start;
    Outside::Events->Start(start);
    double end = Time::RealNow() + WaitUntilSkip;
    if (WaitForInit) co_await While([=] { return start.IsRunning() && Time::RealNow() <= end; });
    OnInitialized.Raise();
}

}
