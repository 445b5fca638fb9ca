#pragma once

#include "engine/core/Event.h"
#include "services/start/IInitializer.h"

namespace ThornwakeIsland
{

// Starts the network where the player has friends, and tells it what it may do.
class SocialInitializer : public IInitializer
{
public:
    Engine::Event<> OnInitialized; // the network has just been started

    const char* Name() const override { return "FacebookInitializer"; }
    int Priority() const override { return 200; }
    Engine::Routine Process() override;

private:
    void OnConsentChanged();
};

}
