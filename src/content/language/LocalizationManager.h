#pragma once

#include "engine/core/Component.h"

#include <string>

namespace ThornwakeIsland
{

// Asks the language service now and then whether the texts of the present language have been corrected, and takes the
// newer table when it fits. Whatever goes wrong, the texts in use stay, and the next question waits for its time.
class LocalizationManager : public Engine::Component
{
public:
    std::string ApiUrl;               // ".../update.php"
    bool ForceWarmStartCheck = false; // asks each time, however short ago it last did

    // Asks ten seconds later, if the last question for this language is long enough ago.
    void CheckForUpdate();

    void OnStart() override;
    void OnPause(bool isPaused) override;

private:
    Engine::Routine CheckForUpdates(float delay);

    Engine::RoutineHandle update;
    bool isUpdating = false;
};

}
