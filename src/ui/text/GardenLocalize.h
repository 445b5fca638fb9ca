#pragma once

#include "engine/core/Node.h"

#include <string>

namespace ThornwakeIsland
{

// Keeps a label inside of a garden in the player's language. It looks for the label beside it each time, so one that comes later gets
// its text, too.
class GardenLocalize : public Engine::Component
{
public:
    int translationId = 0; // 0: no text, and the label stays as it is
    std::string format;    // with {0} for the text; empty for the text alone

    void OnStart() override;

private:
    void UpdateTexts();
};

}
