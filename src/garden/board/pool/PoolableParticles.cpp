/*
 * Plays a burst and gives it back to its pool once its duration has passed.
 */
#include "garden/board/pool/PoolableParticles.h"

#include "engine/draw/Particles.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

PoolableParticles* PoolableParticles::Init()
{
    particles->Play();
    Run(Fly());
    return this;
}

Routine PoolableParticles::Fly()
{
    co_await Wait(particles->Duration);
    Destroy();
}

void PoolableParticles::Destroy()
{
    // Ends the wait on an early return, or it could cut short the next use.
    StopRoutines();
    particles->Stop();
    particles->Clear();
    Poolable::Destroy();
}

}
