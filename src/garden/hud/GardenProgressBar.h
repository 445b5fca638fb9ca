#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Image;
}

namespace ThornwakeIsland::Gardens
{

// A bar that fills in steps, as if it were made of blocks.
class GardenProgressBar : public Engine::Component
{
public:
    Engine::Image* bar = nullptr; // what is filled, in this component's node

    void SetProgress(float percent); // from 0 to 1
};

}
