#pragma once

#include "engine/core/tweens/Sequence.h"
#include "garden/board/pool/Poolable.h"

#include <vector>

namespace Engine
{
class CanvasGroup;
class Image;
}

namespace ThornwakeIsland::Gardens
{

// Light over the whole garden, for seven seconds.
class GardenRays : public Poolable
{
public:
    std::vector<Engine::Image*> rays;
    std::vector<Engine::Rgba> sun, rainbow; // at least one colour each
    Engine::Image* shade = nullptr;         // what is not lit
    Engine::CanvasGroup* alpha = nullptr;   // of the rays

    GardenRays* InitSun() { return Init(sun); }
    GardenRays* InitRainbow() { return Init(rainbow); }
    void Destroy() override;

private:
    GardenRays* Init(const std::vector<Engine::Rgba>& colors);

    Engine::Sequence seq{};
};

}
