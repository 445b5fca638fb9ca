#pragma once

#include "services/start/IInitializer.h"

namespace ThornwakeIsland
{

// Starts the network that brings advertisements, and tells it what the player agrees to.
class AdNetworkInitializer : public IInitializer
{
public:
    const char* Name() const override { return "MaxSDKInitializer"; }
    int Priority() const override { return 1000; }
    Engine::Routine Process() override;

private:
    void OnChangedConsent();
};

}
