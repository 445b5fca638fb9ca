#pragma once

#include "garden/board/pool/Poolable.h"

namespace ThornwakeIsland
{
class ImageAnimate;
}

namespace ThornwakeIsland::Gardens
{

class Growth;
struct GardenChain;

// How something grows, on one tile: what falls on it plays in front of what is there, again and again.
class GardenPopupTileIcon : public Poolable
{
public:
    ImageAnimate *iconAnimate = nullptr, *ground = nullptr;

    void Init(const Growth& garden, const GardenChain& chain);
    void Destroy() override;
};

}
