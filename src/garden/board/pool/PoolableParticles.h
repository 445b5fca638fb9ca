#pragma once

#include "garden/board/pool/Poolable.h"

namespace Engine
{
class Particles;
}

namespace ThornwakeIsland::Gardens
{

// Sparks that fly once, and go back to their pool by themselves.
class PoolableParticles : public Poolable
{
public:
    Engine::Particles* particles = nullptr;

    PoolableParticles* Init();
    void Destroy() override;

private:
    Engine::Routine Fly();
};

}
