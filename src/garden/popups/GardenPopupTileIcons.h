#pragma once

#include "garden/board/pool/Poolable.h"

#include <vector>

namespace Engine
{
class Image;
class LayoutElement;
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

class GameGarden;
struct GardenChain;

// One step of something that grows, what it wants next, and an arrow to the step after it.
class GardenChainIcon : public Poolable
{
public:
    Engine::Image *icon = nullptr, *wants = nullptr;
    Engine::Image *arrowLeft = nullptr, *arrowRight = nullptr, *arrowDown = nullptr;

    void Init(Engine::Sprite* sprite, Engine::Sprite* next);
    void PointTo(const GardenChainIcon& next); // where that one lies
};

// How something grows, from its ground to the harvest. A long row turns at its end and comes back below.
class GardenPopupTileIcons : public Poolable
{
public:
    Engine::LayoutElement* room = nullptr;

    void Init(GameGarden& garden, const GardenChain& chain);
    void Destroy() override;

private:
    void Add(Engine::Sprite* sprite, Engine::Sprite* next);
    void Place();

    std::vector<GardenChainIcon*> items;
};

}
