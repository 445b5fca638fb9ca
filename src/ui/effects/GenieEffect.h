#pragma once

#include "ui/effects/ITempTexture.h"

namespace ThornwakeIsland
{

// The picture of a card that is sucked into a point, as into a bottle. EffectsView makes them.
class GenieEffect : public ITempTexture
{
public:
    GenieEffect();

    // A place on the screen, from (-1, -1) to (1, 1). Afterwards it goes back to its pool by itself.
    void Animate(Engine::Vec2 target);
};

}
