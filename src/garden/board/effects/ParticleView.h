#pragma once

#include "engine/core/Node.h"

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland::Gardens
{

struct IBlinkable;

// The air above a garden: what has been harvested flies through it, and rays fall.
class ParticleView : public Engine::Component
{
public:
    Engine::Node* holder = nullptr;

    void AddParticles(Engine::Node& source, Engine::Node& target, Engine::Sprite* icon, int count, IBlinkable* blinkTarget);
    void AddParticles(Engine::Vec2 source, Engine::Vec2 target, Engine::Sprite* icon, int count, IBlinkable* blinkTarget);
    void AddBurst(std::string_view kind, const Engine::Node& where); // sparks, from the pool of that name
};

}
