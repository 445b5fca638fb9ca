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

    void Show(Engine::Sprite* sprite); // fades in
    void Remove();                     // fades, then goes back to its pool
    void Destroy() override;
};

}
