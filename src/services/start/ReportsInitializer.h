#pragma once

#include "services/start/IInitializer.h"

namespace ThornwakeIsland
{

// Lets failures and events be reported from this device, as far as the player agrees.
class ReportsInitializer : public IInitializer
{
public:
    const char* Name() const override { return "FirebaseInitializer"; }
    int Priority() const override { return 150; }
    Engine::Routine Process() override;

private:
    void OnChangedConsent();
};

}
