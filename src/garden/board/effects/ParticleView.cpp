/*
 * Takes effects from the pools and starts them under one holder: icons that fly to a goal, and
 * bursts at a node. Nothing is kept here, since each effect returns to its pool by itself.
 */
#include "garden/board/effects/ParticleView.h"

#include "engine/core/Random.h"
#include "garden/board/effects/GardenParticle.h"
#include "garden/board/pool/PoolableParticles.h"
#include "garden/board/pool/Pooler.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void ParticleView::AddParticles(Node& source, Node& target, Sprite* icon, int count, IBlinkable* blinkTarget)
{
    AddParticles(source.WorldPosition(), target.WorldPosition(), icon, count, blinkTarget);
}

void ParticleView::AddParticles(Vec2 source, Vec2 target, Sprite* icon, int count, IBlinkable* blinkTarget)
{
    Random& chance = Random::Shared();
    for (int i = 0; i < count; ++i)
    {
        // Each icon gets its own random speed, so that those of one harvest spread out instead of
        // flying as one.
        Vec2 speed{chance.Range(-150.0f, 150.0f), chance.Range(-150.0f, -50.0f)};
        if (auto* particle = Pooler::Spawn<GardenParticle>("GardenParticle", holder))
            particle->Init(icon, source, target, speed, 0, blinkTarget);
    }
}

void ParticleView::AddBurst(std::string_view kind, const Node& where)
{
    auto* sparks = Pooler::Spawn<PoolableParticles>(kind, holder);
    if (!sparks) return;
    sparks->Object->SetWorldPosition(where.WorldPosition());
    sparks->Init();
}

}
