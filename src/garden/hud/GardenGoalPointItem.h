#pragma once

#include "garden/hud/GardenGoalItem.h"

#include <vector>

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland
{
class ImageAnimate;
}

namespace ThornwakeIsland::Gardens
{

// Points that a summer's level wants. Their star turns when some arrive.
class GardenGoalPointItem : public GardenGoalItem
{
public:
    ImageAnimate* iconAnimate = nullptr;
    std::vector<Engine::Sprite*> sprites; // the first is the star as it hangs there

    void Destroy() override;
    void Blink() override;
};

}
