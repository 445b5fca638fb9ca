#pragma once

#include "ui/effects/ITempTexture.h"

namespace ThornwakeIsland
{

// The picture of a card that burns away. EffectsView makes them.
class BurnItemView : public ITempTexture
{
public:
    BurnItemView() : ITempTexture("burn", Engine::Filter::Point) {}

    // Lights the picture. It crackles to the end after it has burnt, and then goes back to its pool by itself.
    void BurnDelay(float duration);

private:
    Engine::Routine AnimateBurningDelay(float duration);
};

}
