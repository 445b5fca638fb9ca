#pragma once

#include "services/start/IInitializer.h"

namespace ThornwakeIsland
{

// Starts the network where the player has friends, and tells it what it may do.
class FacebookInitializer : public IInitializer
{
public:
    const char* Name() const override { return "FacebookInitializer"; }
    int Priority() const override { return 200; }
    Engine::Routine Process() override;

private:
    void OnConsentChanged();
};

}
