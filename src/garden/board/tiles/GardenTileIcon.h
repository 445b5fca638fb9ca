#pragma once

#include "garden/board/pool/Poolable.h"

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

// What something that grows would like next.
class GardenTileIcon : public Poolable
{
public:
    Engine::Image* icon = nullptr;

    GardenTileIcon* Show(Engine::Sprite* sprite = nullptr); // fades in
    GardenTileIcon* SetSprite(Engine::Sprite* sprite);
    void Remove(); // fades, then goes back to its pool
    void Destroy() override;
};

}
