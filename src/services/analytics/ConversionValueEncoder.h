#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// Sums up in a number from 0 to 63 how much the player has ever paid, in whole dollars. It only grows, and stays on the device.
class ConversionValueEncoder : public Engine::Component
{
public:
    static inline Engine::Ref<ConversionValueEncoder> instance;

    void Check(); // as soon as the game is ready

    void OnCreate() override;
    void OnStart() override { Check(); }
    void OnPause(bool isPaused) override;

private:
    Engine::Routine Update();

    int _conversionValue = 0;
};

}
