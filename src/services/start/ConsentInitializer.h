#pragma once

#include "services/start/IInitializer.h"

namespace ThornwakeIsland
{

// Comes first: asks the player what may be done with data, where that has to be asked, and keeps PlayerConsent up to date.
class ConsentInitializer : public IInitializer
{
public:
    const char* Name() const override { return "UsercentricsInitializer"; }
    int Priority() const override { return 0; }
    Engine::Routine Process() override;

    void OnCreate() override;

private:
    void UpdateConsents();
    void OnConsentUpdated();

    bool bannerRequired = false;
};

}
