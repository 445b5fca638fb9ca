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
class GardenTileIcon;
struct GardenChain;

// One stage of something that grows, what it wants there, and an arrow to the stage after it.
class GardenChainIcon : public Poolable
{
public:
    Engine::Image* icon = nullptr;
    Engine::Image *arrowLeft = nullptr, *arrowRight = nullptr, *arrowDown = nullptr;

    void Init(Engine::Sprite* sprite, const std::vector<Engine::Sprite*>& wants);
    void PointTo(const GardenChainIcon& next); // where that one lies
    void Destroy() override;

private:
    std::vector<GardenTileIcon*> icons;
};

// How something grows, from its ground to the harvest. A long row turns at its end and comes back below.
class GardenPopupTileIcons : public Poolable
{
public:
    Engine::LayoutElement* room = nullptr;

    void Init(GameGarden& garden, const GardenChain& chain);
    void Destroy() override;

private:
    void Add(Engine::Sprite* sprite, const std::vector<Engine::Sprite*>& wants);
    void Place();

    std::vector<GardenChainIcon*> items;
};

}
