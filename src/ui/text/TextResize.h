#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// Lets small letters stand on whole pixels: the label beside it gets a size that fits the screen, and no smaller one than
// was meant.
class TextResize : public Engine::Component
{
public:
    explicit TextResize(float fontSize = 8) : fontSize(fontSize) {}

    static float Fitting(float fontSize);

    void OnStart() override;

private:
    float fontSize; // in the design
};

}
