#pragma once

#include "garden/board/pool/Poolable.h"

#include <vector>

namespace Engine
{
class CanvasGroup;
class Image;
}

namespace ThornwakeIsland::Gardens
{

// One of a swarm: where it comes from, where it wants to be, and how far it has got.
struct Bug
{
    Engine::Image* image = nullptr;
    Engine::Vec2 target, source;
    float process = 0;   // from 0 to 1
    float speed = 0.01f; // of the way, in each frame
};

// Vermin that would settle on a tile if the piece above it were dropped.
class GardenBug : public Poolable
{
public:
    std::vector<Bug> bugs;
    Engine::CanvasGroup* canvasGroup = nullptr;

    GardenBug* Init();
    void Destroy() override;

    void OnFrame() override;

private:
    Engine::Vec2 AnyPlace() const;
};

}
