#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// Lets small letters stand on whole pixels: the label beside it gets a size that fits the screen.
class TextResize : public Engine::Component
{
public:
    explicit TextResize(float fontSize = 8) : fontSize(fontSize) {}

    void OnStart() override;

private:
    float fontSize; // in the design
};

}
